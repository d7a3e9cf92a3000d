/*
 * Lists the fields of the build switches under the names by which `Fields` knows them. A member
 * added to one of the structs also needs a line here, or `Fields` does not learn of it.
 */
#include "sdk/modules/SDKMacro.h"

#include "base/Describe.h"

namespace Qelt {

void SubSDKMacro::Describe(Fields& fields) {
    fields.Field("value", &SubSDKMacro::value);
    fields.Field("label", &SubSDKMacro::label);
    fields.Field("tips", &SubSDKMacro::tips);
    fields.Field("macro", &SubSDKMacro::macro);
}

void SDKMacro::Describe(Fields& fields) {
    // Adds the inherited fields first, so a macro has seven fields: four from `SubSDKMacro` and
    // three of its own.
    SubSDKMacro::Describe(fields);
    fields.Field("subShow", &SDKMacro::subShow);
    fields.Field("subTitle", &SDKMacro::subTitle);
    fields.Field("subMacros", &SDKMacro::subMacros);
}

void SDKMacroRoot::Describe(Fields& fields) {
    fields.Field("show", &SDKMacroRoot::show);
    fields.Field("title", &SDKMacroRoot::title);
    fields.Field("macros", &SDKMacroRoot::macros);
}

void SDKMacroSettingNode::Describe(Fields& fields) {
    fields.Field("show", &SDKMacroSettingNode::show);
    fields.Field("identifier", &SDKMacroSettingNode::identifier);
    fields.Field("macroRoots", &SDKMacroSettingNode::macroRoots);
}

}  // namespace Qelt
