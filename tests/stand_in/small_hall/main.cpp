// Opens the stand-in hall on loopback, runs the client given as its arguments beside it, and ends with it. A
// client that is told of other servers is left alone with them.
//
// The servers are a program of their own, because their libraries take as long to load as the client's. This
// one only finds the addresses; what the client asks before the servers stand waits at the door.
#include <arpa/inet.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstring>
#include <fstream>
#include <iostream>

#include "stand_in/hall.h"
#include "temporary_folder.h"

namespace {

using namespace lumora;
using command = std::vector<std::string>;

[[noreturn]] void fail(const char* what) { throw std::system_error(errno, std::generic_category(), what); }

// A socket that listens on a free port. A program that is started meanwhile inherits it.
struct door {
    door() {
        sockaddr_in where{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof where;
        auto* any = reinterpret_cast<sockaddr*>(&where);
        if (::bind(socket, any, size) || ::listen(socket, SOMAXCONN) || ::getsockname(socket, any, &size))
            fail("no port");
        address = "127.0.0.1:" + std::to_string(ntohs(where.sin_port));
    }
    ~door() { ::close(socket); }
    door(const door&) = delete;

    const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    std::string address;
};

// ---- processes

[[noreturn]] void become(command words) {
    std::vector<char*> arguments;
    for (auto& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    ::execv(arguments[0], arguments.data());
    std::cerr << "can't start " << words[0] << '\n';
    ::_exit(127);
}

// The program is deaf to the given signals, and does not outlive this one.
pid_t start(command words, const sigset_t& blocked) {
    const pid_t child = ::fork();
    if (child < 0) fail("no process");
    if (child > 0) return child;
    ::prctl(PR_SET_PDEATHSIG, SIGKILL);
    ::sigprocmask(SIG_SETMASK, &blocked, nullptr);
    become(std::move(words));
}

sigset_t set_of(std::initializer_list<int> signals) {
    sigset_t all;
    ::sigemptyset(&all);
    for (const int one : signals) ::sigaddset(&all, one);
    return all;
}

// As a shell would tell it.
int exit_code(int status) {
    if (WIFEXITED(status)) return WEXITSTATUS(status);
    const int signal = WTERMSIG(status);
    const char* name = ::sigabbrev_np(signal);
    std::cerr << "The client died of SIG" << (name ? name : std::to_string(signal)) << ".\n";
    return 128 + signal;
}

// Passes on what is meant for the client until it has ended.
int await_end(pid_t client, const sigset_t& held) {
    int status = 0;
    while (::waitpid(client, &status, WNOHANG) == 0) {
        const int signal = ::sigwaitinfo(&held, nullptr);
        if (signal > 0 && signal != SIGCHLD && signal != SIGPIPE) ::kill(client, signal);
    }
    return exit_code(status);
}

// ---- the hall

struct small_hall {
    explicit small_hall(const sigset_t& blocked) {
        const certificate identity = the_test_authority().vouch();
        std::ofstream(folder / "chain.pem") << identity.chain;
        std::ofstream(folder / "key.pem") << identity.key;
        const door entry_door, web_door;
        entry = entry_door.address;
        web = "http://" + web_door.address;
        servers = start({std::filesystem::read_symlink("/proc/self/exe").replace_filename("stand_in_servers"),
                         folder.path(), std::to_string(entry_door.socket), std::to_string(web_door.socket)},
                        blocked);
    }
    ~small_hall() {
        ::kill(servers, SIGKILL);
        ::waitpid(servers, nullptr, 0);
    }

    const temporary_folder folder;
    std::string entry, web;
    pid_t servers = 0;
};

// Its pages too, for what the build leaves empty, so that no button leads nowhere.
std::map<std::string, std::string> settings_for(const small_hall& hall) {
    const auto page = [&hall](const std::string& name) { return hall.web + "/pages/" + name; };
    return {{"IP_WEB_CONFIG", hall.entry},
            {"server_official", "false"},
            {"test_login_password", stand_in_hall::test_login_password},
            {"down_url", page("download")},
            {"UserAgreementUrl", page("agreement")},
            {"PrivacyUrl", page("privacy")},
            {"anti_addiction_url", page("minors")},
            {"CourseUrl", page("course")},
            {"default_share_url", hall.web + "/pages"},
            {"default_report_url", page("report")},
            {"default_promotion_url", page("promotion")},
            {"game_share_result_url", page("result")},
            {"club_share_picture_url", hall.web + "/heads/club.png"},
            {"invite_share_picture_url", hall.web + "/pictures/goods/present-0.png"},
            {"kf_mail_address", "service@lumora.example"}};
}

command led_to(const small_hall& hall, command client) {
    for (const auto& [name, value] : settings_for(hall))
        client.insert(client.end(), {"--set", name + "=" + value});
    client.insert(client.end(), {"--ca-file", the_test_authority().file().string()});
    return client;
}

}  // namespace

int main(int count, char** words) {
    const command client(words + 1, words + count);
    if (client.empty()) {
        std::cout << "stand_in_hall CLIENT [OPTIONS]\n";
        return 2;
    }
    for (auto& word : client)
        if (word.starts_with("IP_WEB_CONFIG=")) become(client);

    // None of them ends the hall, which goes after its client and tidies up.
    const sigset_t held = set_of({SIGINT, SIGTERM, SIGHUP, SIGQUIT, SIGPIPE, SIGCHLD});
    sigset_t as_before;
    ::sigprocmask(SIG_BLOCK, &held, &as_before);

    std::cout << "Log in as a guest, with the password " << stand_in_hall::test_login_password << "."
              << std::endl;
    const small_hall hall(held);
    return await_end(start(led_to(hall, client), as_before), held);
}
