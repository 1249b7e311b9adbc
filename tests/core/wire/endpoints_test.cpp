/*
 * Checks that the chat address is empty until host and key are set, and puts the build settings
 * back afterwards.
 */
#include "core/wire/endpoints.h"

#include <gtest/gtest.h>

#include "core/app/build_settings.h"

namespace lumora {
namespace {

TEST(endpoints, the_chat_page_is_there_only_in_a_build_that_names_it) {
    const build_settings before = std::exchange(the_build(), {});
    EXPECT_EQ(qiyu_kefu_url(), "");
    set_build_setting("kefu_host", "service.test");
    set_build_setting("kefu_key", "0a1b");
    EXPECT_EQ(qiyu_kefu_url(), "https://service.test/client?k=0a1b&wp=1");
    the_build() = before;
}

}  // namespace
}  // namespace lumora
