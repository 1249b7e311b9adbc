// Writes the file lists of a folder, which is what a client is packaged with or a version on the update
// store:
//   write_lists FOLDER VERSION [KEY.pem]
// With a key, which an update needs, it signs them and prints the public half for the build's update_key.
#include <iostream>

#include "engine/system/files.h"
#include "file_lists.h"

using namespace lumora;

int main(int count, char** arguments) {
    const int version = count > 2 ? std::atoi(arguments[2]) : 0;
    if (version < 1 || count > 4) {
        std::cerr << "write_lists FOLDER VERSION [KEY.pem]\n";
        return 2;
    }
    try {
        if (count == 3) return write_lists(arguments[1], version), 0;
        const auto pem = read_whole(arguments[3]);
        if (!pem || pem->empty()) throw std::runtime_error("there is no key " + std::string(arguments[3]));
        const signing_key key(*pem);
        write_lists(arguments[1], version, &key);
        std::cout << "update_key=" << key.public_half() << "\n";
    } catch (const std::exception& failed) {
        std::cerr << "write_lists: " << failed.what() << "\n";
        return 1;
    }
}
