/*
 * Plays the phone's side of the client's calls and holds the client to what the platform of the
 * profile offers. A call is first compared with a table of methods, one for iOS and one for the
 * rest, and throws if its name or form is wrong; only then is it recorded and given its scripted
 * number. The record is what the questions of a test are answered from. answer() also searches it,
 * from the newest call back, for the callback to which the reply goes.
 */
#include "stand_in/scripted_phone.h"

#include <nlohmann/json.hpp>

namespace lumora {

namespace {

using methods = std::map<std::string, std::string>;

// By the names of their arguments.
const methods& ios_methods() {
    // Each form lists the argument names in alphabetical order with a space after every one,
    // exactly as form_of() builds it. A new entry in another order, or without the last space,
    // would never match.
    static const methods all = {
        {"weixin_install", ""},
        {"weixin_login", "wx_ret "},
        {"weixinShareFromInternet", "complete content img_path timeline title url "},
        {"weixinShareFromTimeimg", "complete img_path timeline "},
        {"weixinShareFromText", "complete text timeline title "},
        {"goToGPSSetting", ""},
        {"is_audio_open_permission", ""},
        {"start_audio_record", "file "},
        {"stop_audio_record", ""},
        {"battery_monitor", "battery_monitor_event "},
        {"close_battery_monitor", ""},
        {"copy_text", "content "},
        {"appleLogin", "applelogin_ret "},
        {"applePay", "appleProductId applepay_ret "},
        {"appleCheck", "applepay_ret "},
    };
    return all;
}

// By class and signature.
const methods& android_methods() {
    // A form is the class name followed directly by the JNI signature, so weixin_pay becomes
    // JniHelper(Ljava/lang/String;I)V. Here the order of the arguments counts, unlike on iOS.
    static const std::string text = "Ljava/lang/String;", device = "JniHelper", store = "ChannelHelper";
    static const methods all = {
        {"weixin_install", device + "()I"},
        {"weixin_login", device + "(I)V"},
        {"weixinShareFromInternet", device + "(" + text + text + text + text + "ZI)V"},
        {"weixinShareFromScreen", device + "(" + text + "Z)V"},
        {"weixinShareFromText", device + "(" + text + text + "Z)V"},
        {"shareSDKText", device + "(" + text + ")V"},
        {"shareSDKImage", device + "(" + text + ")V"},
        {"goToGPSSetting", device + "()V"},
        {"is_audio_open_permission", device + "(I)V"},
        {"start_audio_record", device + "(" + text + ")V"},
        {"stop_audio_record", device + "()V"},
        {"battery_monitor", device + "(I)V"},
        {"close_battery_monitor", device + "()V"},
        {"SetClipBoardInfo", device + "(" + text + ")V"},
        {"restartApp", device + "()V"},
        {"weixin_pay", device + "(" + text + "I)V"},
        {"Alipay_pay", device + "(" + text + "I)V"},
        {"vivo_login", store + "(I)V"},
        {"vivo_out", store + "()V"},
        {"vivo_pay", store + "(II" + text + text + text + text + text + ")V"},
        {"vivo_get_fillname", store + "()I"},
        {"vivo_open_fillname", store + "(I)V"},
        {"vivo_budan", store + "(I)V"},
        {"vivo_budanBack", store + "(I" + text + ")V"},
        {"vivo_exit", store + "()V"},
        {"huawei_login", store + "(I)V"},
        {"huawei_pay", store + "(" + text + "I)V"},
        {"huawei_check", store + "(I)V"},
        {"huawei_agree", store + "()V"},
        {"yyb_login", store + "(II)V"},
        {"yyb_auto_login", store + "(I)V"},
        {"yyb_agree", store + "()V"},
        {"yyb_set_return_login", store + "(I)V"},
        {"yyb_out", store + "()V"},
        {"yyb_buy", store + "(I" + text + ")V"},
    };
    return all;
}

// Brings a call into the form of the tables. On iOS the set sorts the names, so the order in which
// the client gives them doesn't matter, and a name given twice counts once. Elsewhere the first
// eight characters of the class are dropped, and what remains must be the short name that the
// table uses.
std::string form_of(const phone_call& what) {
    if (!the_profile().is_ios()) return java_class(what).substr(8) + java_signature(what);
    std::set<std::string> names;
    for (const phone_argument& each : what.arguments) names.insert(each.name);
    std::string form;
    for (const std::string& name : names) form += name + " ";
    return form;
}

void check(const phone_call& what) {
    const methods& offered = the_profile().is_ios() ? ios_methods() : android_methods();
    const auto method = offered.find(what.method);
    if (method == offered.end()) throw std::logic_error("this phone has no " + what.method);
    if (method->second != form_of(what))
        throw std::logic_error(what.method + " takes " + method->second + ", not " + form_of(what));
}

}  // namespace

// The check comes first, so a malformed call throws even for a method listed as missing. A missing
// method returns nothing and isn't recorded, so asked() doesn't count it. A method without a
// number in gives gets an entry of 0 there.
std::optional<int> scripted_phone::call(const phone_call& what) {
    check(what);
    if (missing.contains(what.method)) return {};
    calls.push_back(what);
    return gives[what.method];
}

// The first callback among the arguments gets the answer. Nothing marks the call as answered,
// which is why it can be answered again.
void scripted_phone::answer(const std::string& method, const nlohmann::json& what) const {
    const phone_call* call = latest(method);
    if (!call) throw std::logic_error(method + " was not called");
    for (const phone_argument& each : call->arguments)
        if (const auto* waiting = std::get_if<phone_callback>(&each.value)) {
            // waiting points into calls, and another call() may make that vector grow and move;
            // the copy stays valid.
            const phone_callback kept = *waiting;  // the answer may lead to another call
            return phone::answer(kept, what);
        }
    throw std::logic_error(method + " wants no answer");
}

int scripted_phone::asked(const std::string& method) const {
    return int(std::ranges::count(calls, method, &phone_call::method));
}

// Searches from the newest call back. The pointer is good only until the next call is recorded, as
// calls may then move; null when there was none.
const phone_call* scripted_phone::latest(const std::string& method) const {
    const auto found = std::ranges::find(calls.rbegin(), calls.rend(), method, &phone_call::method);
    return found == calls.rend() ? nullptr : &*found;
}

}  // namespace lumora
