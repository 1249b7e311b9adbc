/*
 * Answers getaddrinfo for names registered in a shared map and passes the others to the C library.
 * The constructor and destructor change the map under the exclusive lock, so they wait until
 * running look-ups, which hold the shared one, are done.
 */
#include "engine/net/made_up_name.h"

#include <dlfcn.h>
#include <netdb.h>

#include <shared_mutex>

namespace {

std::map<std::string, lumora::made_up_name::look_up> names;
std::shared_mutex in_use;

}  // namespace

// Stands before the C library's.
extern "C" int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    static const auto real = reinterpret_cast<decltype(&getaddrinfo)>(::dlsym(RTLD_NEXT, "getaddrinfo"));
    std::shared_lock held(in_use);
    const auto made_up = names.find(name ? name : "");
    if (made_up == names.end()) return real(name, service, hints, found);
    *found = nullptr;
    // Each address gets its own list from the real resolver, hung on the end of the one before; no
    // address at all leaves null and thus EAI_NONAME.
    for (const std::string& address : made_up->second()) {
        while (*found) found = &(*found)->ai_next;
        if (const int error = real(address.c_str(), service, hints, found)) return error;
    }
    return *found ? 0 : EAI_NONAME;
}

namespace lumora {

made_up_name::made_up_name(const std::string& name, look_up addresses) : name(name) {
    std::unique_lock held(in_use);
    names[name] = std::move(addresses);
}

made_up_name::~made_up_name() {
    std::unique_lock held(in_use);
    names.erase(name);
}

}  // namespace lumora
