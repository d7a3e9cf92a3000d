#pragma once

#include <string>
#include <vector>

class Fields;

// The build switches in `SDKSettings` form a tree: each `SDKMacroSettingNode` contains `SDKMacroRoot` objects, which
// contain `SDKMacro` objects, which contain `SubSDKMacro` objects.

namespace Qelt {

struct SubSDKMacro {
    bool value = false;
    std::string label;
    std::string tips;
    std::string macro;

    static void Describe(Fields& fields);
    bool operator==(const SubSDKMacro&) const = default;
};

struct SDKMacro : SubSDKMacro {
    bool subShow = false;
    std::string subTitle;
    std::vector<SubSDKMacro> subMacros;

    static void Describe(Fields& fields);
    bool operator==(const SDKMacro&) const = default;
};

struct SDKMacroRoot {
    bool show = false;
    std::string title;
    std::vector<SDKMacro> macros;

    static void Describe(Fields& fields);
    bool operator==(const SDKMacroRoot&) const = default;
};

struct SDKMacroSettingNode {
    bool show = false;
    /// The SDK to which these switches belong.
    std::string identifier;
    std::vector<SDKMacroRoot> macroRoots;

    static void Describe(Fields& fields);
    bool operator==(const SDKMacroSettingNode&) const = default;
};

}  // namespace Qelt
