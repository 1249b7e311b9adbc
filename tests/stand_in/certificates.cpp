/*
 * Makes a self-signed authority and lets it sign server certificates, with OpenSSL. Both kinds
 * start in unsigned_certificate, get their issuer and extensions, and are signed last, because the
 * signature covers all that was set before. The authority's certificate is written to a file for
 * clients, while its key stays in memory.
 */
#include "stand_in/certificates.h"

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509v3.h>

#include <atomic>
#include <fstream>

#include "temporary_folder.h"

namespace lumora {
namespace {

struct openssl_deleter {
    void operator()(EVP_PKEY* key) const { EVP_PKEY_free(key); }
    void operator()(X509* certificate) const { X509_free(certificate); }
    void operator()(BIO* memory) const { BIO_free(memory); }
};
using key_pair = std::unique_ptr<EVP_PKEY, openssl_deleter>;
using x509 = std::unique_ptr<X509, openssl_deleter>;

constexpr long day = 24 * 60 * 60;

// The text belongs to the memory BIO, so it is copied into the string before the BIO is freed on
// return.
template <class Write>
std::string as_pem(Write write) {
    std::unique_ptr<BIO, openssl_deleter> memory(BIO_new(BIO_s_mem()));
    write(memory.get());
    char* text = nullptr;
    auto size = BIO_get_mem_data(memory.get(), &text);
    return {text, std::size_t(size)};
}

std::string as_pem(const x509& certificate) {
    return as_pem([&](BIO* to) { PEM_write_bio_X509(to, certificate.get()); });
}

// The context names both certificates, because "hash" is worked out from the subject's key and
// "keyid" from the issuer's extension. So the public key must already be set. X509_add_ext stores
// a copy, and ours is freed here.
void extend(X509* certificate, X509* issuer, int what, const std::string& value) {
    X509V3_CTX context;
    X509V3_set_ctx(&context, issuer, certificate, nullptr, nullptr, 0);
    auto* extension = X509V3_EXT_conf_nid(nullptr, &context, what, value.c_str());
    X509_add_ext(certificate, extension, -1);
    X509_EXTENSION_free(extension);
}

x509 unsigned_certificate(EVP_PKEY* key, const std::string& name, int days) {
    static std::atomic<long> serial{1};
    x509 made(X509_new());
    // Versions count from 0, so 2 means version 3, the one that has extensions.
    X509_set_version(made.get(), 2);
    ASN1_INTEGER_set(X509_get_serialNumber(made.get()), serial++);
    // Keeps the start before the end even for a certificate that is to be expired already: `days`
    // of 1 starts a day ago, while -1 starts two days ago and ends one day ago.
    X509_gmtime_adj(X509_getm_notBefore(made.get()), std::min(days - 1, -1) * day);
    X509_gmtime_adj(X509_getm_notAfter(made.get()), days * day);
    X509_set_pubkey(made.get(), key);
    auto* text = reinterpret_cast<const unsigned char*>(name.c_str());
    X509_NAME_add_entry_by_txt(X509_get_subject_name(made.get()), "CN", MBSTRING_UTF8, text, -1, -1, 0);
    return made;
}

}  // namespace

// Members are made in the order they are declared, so `folder` must stand before `file`, which is
// built from it.
struct test_authority::state {
    key_pair key{EVP_EC_gen("P-256")};
    x509 certificate;
    temporary_folder folder;
    std::filesystem::path file = folder / "authority.pem";
};

test_authority::test_authority() : self(std::make_unique<state>()) {
    self->certificate = unsigned_certificate(self->key.get(), "stand-in authority", 2);
    auto* own = self->certificate.get();
    X509_set_issuer_name(own, X509_get_subject_name(own));
    extend(own, own, NID_basic_constraints, "critical,CA:TRUE");
    extend(own, own, NID_key_usage, "critical,keyCertSign");
    // The identifier that vouch later copies with "keyid"; it has to be here before any
    // certificate is issued.
    extend(own, own, NID_subject_key_identifier, "hash");
    X509_sign(own, self->key.get(), EVP_sha256());
    std::ofstream(self->file) << as_pem(self->certificate);
}

test_authority::~test_authority() = default;

// Each call makes a new key pair. The certificate carries its public half and is signed with the
// authority's key; the private half is handed to the caller along with it.
certificate test_authority::vouch(const std::string& names, int days) const {
    key_pair key(EVP_EC_gen("P-256"));
    auto made = unsigned_certificate(key.get(), "stand-in", days);
    auto* issuer = self->certificate.get();
    X509_set_issuer_name(made.get(), X509_get_subject_name(issuer));
    extend(made.get(), issuer, NID_subject_alt_name, names);
    extend(made.get(), issuer, NID_authority_key_identifier, "keyid");
    X509_sign(made.get(), self->key.get(), EVP_sha256());
    auto secret = as_pem(
        [&](BIO* to) { PEM_write_bio_PrivateKey(to, key.get(), nullptr, nullptr, 0, nullptr, nullptr); });
    return {as_pem(made), secret};
}

const std::filesystem::path& test_authority::file() const { return self->file; }

// Made at the first call and then shared, so all who ask in one process get the same authority and
// file.
const test_authority& the_test_authority() {
    static const test_authority one;
    return one;
}

}  // namespace lumora
