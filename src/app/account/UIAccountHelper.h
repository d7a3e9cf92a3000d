#pragma once

#include <string>

class UIAccountHelper {
public:
    /// The label of a server in the role and server panels.
    static std::string GetServerShowText(int num, const std::string& name) {
        return "#" + std::to_string(num) + " " + name;
    }
};
