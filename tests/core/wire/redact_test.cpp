/*
 * Checks what remains of addresses, forms and JSON once they are made fit for the log. Values
 * under secret names become three stars wherever they are nested, and text that cannot be read is
 * replaced by its length. The last test prints a whole table through a log sink of its own.
 */
#include "core/wire/redact.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "core/app/build_settings.h"
#include "engine/system/log.h"

namespace lumora {
namespace {

TEST(what_is_logged, holds_no_secret_and_all_the_rest) {
    // JSON is taken apart and written anew, so its keys come out sorted: name moves before openId.
    // The same is done for JSON inside a string or a form field.
    const std::pair<const char*, const char*> cases[] = {
        {"https://hall.test/user/getUserInfo?sid=S3&type=1",
         "https://hall.test/user/getUserInfo?sid=***&type=1"},
        {"https://hall.test/api/checkIdentity?sid=S3&idcard=4401&name=%E5%BC%A0",
         "https://hall.test/api/checkIdentity?sid=***&idcard=***&name=***"},
        {"wss://hall.test/client/S3", "wss://hall.test/client/***"},
        {"https://hall.test/user/pic/check/S3", "https://hall.test/user/pic/check/***"},
        {"https://hall.test/api/table/join?data=%7B%22sid%22%3A%22S3%22%2C%22tableId%22%3A123456%7D",
         R"(https://hall.test/api/table/join?data={"sid":"***","tableId":123456})"},
        {R"(data={"sid":"S3","tableName":"a&b"})", R"(data={"sid":"***","tableName":"a&b"})"},
        {"orderNum=7&receiptData=MII&sid=S3", "orderNum=7&receiptData=***&sid=***"},
        {R"({"code":200,"data":{"openId":"o","phone":138,"userId":7,"name":"牌友"}})",
         R"({"code":200,"data":{"name":"牌友","openId":"***","phone":"***","userId":7}})"},
        {R"({"cmd":2002,"data":"{\"sid\":\"S3\",\"tableId\":5}"})",
         R"({"cmd":2002,"data":"{\"sid\":\"***\",\"tableId\":5}"})"},
        {R"([{"url":"https://hall.test/?accessToken=T"}])",
         R"([{"url":"https://hall.test/?accessToken=***"}])"},
        {R"({"sid":"S3")", "11 bytes of broken JSON"},
        {"房间不存在", "房间不存在"},
        {"", ""},
    };
    for (const auto& [said, logged] : cases) EXPECT_EQ(redacted(said), logged);
}

TEST(what_is_logged, ends_somewhere_in_the_deepest_nest) {
    auto repeated = [](const std::string& part, int times) {
        std::string all;
        while (times--) all += part;
        return all;
    };
    // The greater depth would exhaust the stack if each level cost a nested call, so the work must
    // end early, with a short result.
    for (const int depth : {800, 200'000}) {
        EXPECT_LT(redacted(repeated("[", depth) + repeated("]", depth)).size(), 100u);
        EXPECT_LT(redacted_json({{"msg", repeated("data=", depth)}}).size(), 200u);
    }
    // Long text is not searched but named by its size.
    EXPECT_EQ(redacted(std::string(4097, 'x')), "4097 bytes");
}

TEST(what_is_logged, of_a_table_is_so_deep_and_only_for_diagnostics) {
    std::string lines;
    const log_sink before = set_log_sink([&](severity, const std::string& line) { lines += line + "\n"; });
    const auto answer = nlohmann::json::parse(R"({"seats": [7, {"far": 1}], "sid": "S3"})");
    for (const int level : {2, 1, 0}) {
        the_build().DEBUG = level;
        // The limit of 2 shows the seats but only dots for the object inside them. Of the three
        // levels just one writes, so the lines appear once.
        logTable(answer, "room", 2);
    }
    // The sink refers to a local string and has to be replaced before that goes out of scope.
    set_log_sink(before);
    EXPECT_EQ(lines, "room:\n  seats:\n    0 = 7\n    1 = ...\n  sid = \"***\"\n");
}

}  // namespace
}  // namespace lumora
