// The hair colour that somebody wears, or the one of the shop that is most like her own: hair styles are shown in it.
#pragma once
#include <string>

class Role;

std::string HairColorOf(const Role& role);
