/*
 * Lists the letters whose gifts are waiting for a player and hands out the gifts of those that the
 * player opens. Both requests build the same map of letters and put them to the same test, so a
 * letter disappears from the list once it is claimed. What has been claimed is remembered by the
 * player under a name made from the letter's number.
 */
#include <fmt/format.h>

#include <algorithm>

#include "protocol/replies/Missions.h"
#include "server/World.h"
#include "server/missions/Deeds.h"
#include "server/missions/Presents.h"
#include "server/operations/Lists.h"
#include "server/operations/Operations.h"
#include "server/operations/ReplyTexts.h"
#include "server/requests/Refusal.h"
#include "server/state/OrdealLetters.h"
#include "server/state/PremiumPass.h"

namespace Server {

namespace {

// The same text serves to record a claim and to look for it. With another format, letters claimed
// before would count as waiting again.
std::string ClaimName(const Mail& mail) {
    return fmt::format("mail {}", mail.number);
}

bool IsWaiting(const Player& player, const Mail& mail) {
    return Deeds::Progress(player, mail.goal) >= mail.count && !player.HasClaimed(ClaimName(mail));
}

/// Those that everybody gets and those about what this player has done.
std::map<int, Mail> MailsFor(const Call& call) {
    // A copy, since the player's own letters are added to it. Where two have the same number,
    // emplace keeps the one that is already there.
    std::map<int, Mail> mails = call.world.data.mails;
    for (Mail& letter : OrdealLetters(call.world, call.player)) mails.emplace(letter.number, std::move(letter));
    return mails;
}

Reply GetNotification(Call& call) {
    std::vector<std::string> mails;
    for (const auto& [number, mail] : MailsFor(call)) {
        if (!IsWaiting(call.player, mail)) continue;
        mails.push_back(fmt::format("{},{},{},{},{},{}", number, mail.title.In(call.language),
                                    mail.text.In(call.language), static_cast<int>(mail.gift), mail.value,
                                    mail.quantity));
    }
    // The map runs from the lowest number up, so letters 3, 5 and 8 are told as 8, 5, 3.
    std::ranges::reverse(mails);
    return {fmt::format("{}", fmt::join(mails, ";"))};
}

Reply SetNotification(Call& call) {
    Player& player = call.player;
    std::vector<ItemAmount> gifts;
    std::vector<Monster> monsters;
    // Kept from before the gifts, so that the reply names the pass only when a letter has changed
    // it.
    const std::string passBefore = player.account.passUntil;
    const auto mails = MailsFor(call);
    bool isAnyHere = false;
    for (const int number : ReadNumbers(call.form.Text("notification_id_list"))) {
        const auto found = mails.find(number);
        if (found == mails.end() || !IsWaiting(player, found->second)) continue;  // it has expired meanwhile
        isAnyHere = true;
        const Mail& mail = found->second;
        // Claimed inside the loop, so that a number sent twice, as in "4,4", no longer waits the
        // second time and brings its gift once.
        player.Claim(ClaimName(mail));
        if (mail.gift == Mail::Gift::Monster)
            monsters.push_back(player.AddMonster(mail.value));
        else if (mail.gift == Mail::Gift::PremiumPass)
            PremiumPass::Extend(player, mail.quantity);
        else if (mail.gift != Mail::Gift::None)
            gifts.push_back({mail.value, mail.quantity});
    }
    // Letters that are gone are passed over as long as one of the list is still waiting; only a
    // list without any is refused.
    if (!isAnyHere) throw Refusal(Text{"This letter isn't here any more.", "這封信件已經不在了。"});
    // Given before the reply is put together, since its totals are read from the player and must
    // include the gifts.
    const Presents presents = Presents::Give(player, gifts);
    monsters.insert(monsters.end(), presents.monsters.begin(), presents.monsters.end());
    return {{LetterGifts::Currencies, ReplyTexts::Currencies(presents.gains)},
            {LetterGifts::CurrencyTotals, ReplyTexts::CurrencyTotals(player)},
            {LetterGifts::Items, ReplyTexts::Items(presents.items)},
            {LetterGifts::ItemTotals, ReplyTexts::ItemTotals(player, presents.items)},
            {LetterGifts::Life, ReplyTexts::Life(player)},
            {LetterGifts::Monsters, ReplyTexts::Monsters(player, monsters)},
            {LetterGifts::PremiumPass, player.account.passUntil == passBefore ? "" : player.account.passUntil}};
}

}  // namespace

std::span<const Operation> MailOperations() {
    static const Operation kOperations[] = {
        {"get_notification", {}, GetNotification},
        {"set_notification", {TextField("notification_id_list", 1024)}, SetNotification},
    };
    return kOperations;
}

}  // namespace Server
