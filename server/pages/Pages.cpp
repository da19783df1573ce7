/*
 * Builds three HTML pages (help, privacy and rules), each in English or Chinese. The wording lies
 * in pairs of texts, English first and Chinese second, from which `In(language)` picks one. Each
 * public function hands its title and body to Page, which wraps them in the shared head and style.
 * No state is read or kept, so a page depends on its arguments alone.
 */
#include "server/pages/Pages.h"

#include <fmt/format.h>

namespace Server {

namespace {

const Text kSupportTitle{"Help", "客服支援"};
const Text kAccount{"Your user ID", "你的使用者ID"};
// The headings start at h2 because Page puts the title into the h1. The raw strings keep their
// quotes and line breaks, so these reach the browser as they stand here.
const Text kSupport{
    R"(<h2>Playing on another device</h2>
<p>Tap the cog on the title screen and then "Change devices". Store your dungeon under a password of 8 to 16 characters.
On the new device tap "Fetch a dungeon" in the same place and enter your ID and that password. The old device is signed
out.</p>
<h2>"The dungeon can't reach the outside world"</h2>
<p>The game server could not be reached. Nothing is lost: check the connection and tap OK to try again.</p>
<h2>A reward is missing</h2>
<p>Close the game and start it again. Everything the server has noted for you is loaded when you sign in.</p>)",
    R"(<h2>在其他裝置上遊玩</h2>
<p>在標題畫面點擊右上角的齒輪，選擇「資料轉移」，以8至16個字元的密碼備份地城。接著在新裝置的同一處點擊「取回地城」，輸入ID與該密碼。舊裝置將會登出。</p>
<h2>「地城與外界失去聯繫」</h2>
<p>無法連上遊戲伺服器。資料不會遺失：請確認連線後點擊「OK」再試一次。</p>
<h2>沒有收到獎勵</h2>
<p>請關閉遊戲後重新啟動。登入時會載入伺服器為你記錄的一切。</p>)"};

const Text kRulesTitle{"Rules", "使用條款"};
const Text kRules{
    R"(<ul><li>One account belongs to one player. Keep the password of your saved data to yourself.</li>
<li>Choose a name that you would say to another player's face.</li>
<li>Coins, diamonds and items have no value outside the game.</li>
<li>Deleting your account deletes everything that belongs to it, at once and for good.</li></ul>)",
    R"(<ul><li>一個帳號屬於一位玩家。請勿將備份地城的密碼告訴他人。</li>
<li>請取一個你願意當面對其他玩家說出口的名字。</li>
<li>金幣、鑽石與道具在遊戲之外沒有任何價值。</li>
<li>刪除帳號會立即且永久刪除屬於該帳號的一切。</li></ul>)"};

const Text kPrivacyTitle{"Privacy", "隱私權政策"};
// Describes what the server stores, so a change to what is kept about players or senders has to be
// followed here, in both languages.
const Text kPrivacy{
    R"(<ul><li>The game server keeps what your dungeon needs: your user ID, the name you chose, your progress and when you
last came. It knows neither your real name nor where you live.</li>
<li>When somebody enters a wrong password for your dungeon, the server also keeps the network address that it came
from, so that nobody can go on guessing.</li>
<li>Other players see your name and, when they attack it, your dungeon.</li>
<li>A password for moving your data is stored in a form that nobody can read.</li>
<li>Nothing is sold or handed on. Deleting your account deletes all of it.</li></ul>)",
    R"(<ul><li>遊戲伺服器只保存你的地城所需的資料：使用者ID、你取的名字、遊戲進度與上次登入的時間。它不會知道你的真實姓名或住址。</li>
<li>若有人輸錯你的地城密碼，伺服器也會保存對方的網路位址，以防止有人反覆猜測。</li>
<li>其他玩家會看到你的名字；攻擊你的地城時，也會看到地城的內容。</li>
<li>資料轉移用的密碼以任何人都無法讀取的形式儲存。</li>
<li>資料不會出售或轉交他人。刪除帳號即會刪除全部資料。</li></ul>)"};

// The title and the content are inserted as markup, without escaping. Braces of the style sheet
// are doubled because fmt reads single ones as placeholders: `{{margin:0}}` comes out as
// `{margin:0}`. Placeholder 1 stands twice, so the title fills both the browser's tab and the
// heading.
std::string Page(const std::string& title, const std::string& content, Language language) {
    return fmt::format(
        R"(<!DOCTYPE html>
<html lang="{0}"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{1}</title>
<style>body{{margin:0 auto;max-width:40em;padding:1.5em;background:#1c1326;color:#efe6d2;font:1.1em/1.6 serif}}
h1,h2{{color:#f0c55a}}code{{font-size:1.2em}}</style></head>
<body><h1>{1}</h1>
{2}
</body></html>
)",
        language == Language::Chinese ? "zh-TW" : "en", title, content);
}

}  // namespace

std::string Pages::Support(const std::string& userId, Language language) {
    // Without an ID the whole line is left out, not just its value, and the page starts with the
    // help itself.
    const std::string account =
        userId.empty() ? "" : fmt::format("<p>{}: <code>{}</code></p>\n", kAccount.In(language), userId);
    return Page(kSupportTitle.In(language), account + kSupport.In(language), language);
}

std::string Pages::Privacy(Language language) {
    return Page(kPrivacyTitle.In(language), kPrivacy.In(language), language);
}

std::string Pages::Rules(Language language) {
    return Page(kRulesTitle.In(language), kRules.In(language), language);
}

}  // namespace Server
