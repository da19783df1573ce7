#pragma once

#include <functional>
#include <string>

#include "platform/object/Event.h"

class Text;

/// The player's name. The server may refuse one, such as a name with signs that its lists are divided by.
namespace UserName {

/// Writes any player's name as it is: what looks like markup in it is none. Who has no name yet is simply the ruler.
void Show(Text& label, const std::string& name);

/// Raised when the server has taken another name.
Event<>& Changed();

/// `answered` runs in every case; the stored name is then the one that holds.
void Change(Component& owner, std::string name, std::function<void()> answered);

}  // namespace UserName
