/*
 * Reads letters to the player from the server's text and prepares their body for display.
 */
#include "missions/records/Notification.h"

#include <algorithm>

#include "core/records/ReadEnum.h"
#include "platform/text/Split.h"

Notification::Notification(std::string_view text) {
    constexpr std::size_t kFields = 6;
    const auto fields = Split(text, ",");
    // Too few fields leave an empty letter, without a log entry; ReadList still adds it. Fields
    // beyond the sixth are ignored.
    if (fields.size() < kFields) return;
    NotificationID = Numbers::IntOr(fields[0]);
    Title = fields[1];
    Text = fields[2];
    NotificationType = ReadEnum<::NotificationType>(fields[3]);
    NotificationValue = Numbers::IntOr(fields[4]);
    NotificationQuantity = Numbers::IntOr(fields[5]);
}

std::vector<Notification> Notification::ReadList(std::string_view text) {
    std::vector<Notification> letters;
    if (text.empty()) return letters;
    for (const std::string_view entry : Split(text, ";")) letters.emplace_back(entry);
    return letters;
}

std::string Notification::Lines() const {
    // Works on a copy, so Text keeps its slashes.
    std::string lines = Text;
    std::ranges::replace(lines, '/', '\n');
    return lines;
}
