#include "core/wire/endpoints.h"

#include "core/app/client.h"

namespace lumora {

std::string web_api() { return g_client.PHP_URL; }
std::string configuration_store() { return g_client.Domain_url + g_client.java_path; }

}  // namespace lumora
