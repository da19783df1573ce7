#pragma once

#include <functional>
#include <string>

#include "platform/object/Event.h"

/// The player's name. The server may refuse one, such as a name with signs that its lists are divided by.
namespace UserName {

std::string Shown();
/// What any player is called: who has no name yet is simply the ruler.
std::string Shown(const std::string& name);

/// Raised when the server has taken another name.
Event<>& Changed();

/// `answered` runs in every case; the stored name is then the one that holds.
void Change(Component& owner, std::string name, std::function<void()> answered);

}  // namespace UserName
