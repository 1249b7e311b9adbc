// Certificates for servers on loopback, by an authority that is made anew in each process, so that no key is
// ever kept.
#pragma once

namespace lumora {

struct certificate {
    std::string chain;  // PEM
    std::string key;    // PEM
};

class test_authority {
public:
    test_authority();
    ~test_authority();

    // Vouches for names such as "IP:127.0.0.1" or "DNS:somewhere.test", from now until so many days from now.
    certificate vouch(const std::string& names = "IP:127.0.0.1,DNS:localhost", int days = 1) const;

    // The file that makes a client believe it.
    const std::filesystem::path& file() const;

private:
    struct state;
    std::unique_ptr<state> self;
};

// The one that the tests' clients are told to trust.
const test_authority& the_test_authority();

}  // namespace lumora
