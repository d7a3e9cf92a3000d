/*
 * Maps the full name of an act kind to a function that creates the act. To add a kind, include its
 * header and add an entry to the table; the class needs the constructor that `CreateOfKind` calls.
 */
#include "act/kinds/ActKind.h"

#include <algorithm>

#include "act/kinds/ActActSetTimeline.h"
#include "act/kinds/ActAnimation.h"
#include "act/kinds/ActAreaEffect.h"
#include "act/kinds/ActEffect.h"
#include "act/kinds/ActLightningChain.h"
#include "act/kinds/ActLinkEffect.h"
#include "act/kinds/ActSound.h"
#include "act/kinds/ActTrackEffect.h"

namespace Qelt::Act {
namespace {

// Each instance of this template is a plain function with the signature of `ActKind::create`, so
// the table can hold it as a pointer. `Kind` must also derive from `Act` for the returned pointer
// to convert.
template <std::derived_from<CustomAct> Kind>
std::unique_ptr<Act> CreateOfKind(ActSet& actSet, const PropertiesParameter& para) {
    return std::make_unique<Kind>(actSet, para);
}

constexpr ActKind kActKinds[] = {
    {"Qelt.Act.ActActSetTimeline", CreateOfKind<ActActSetTimeline>},
    {"Qelt.Act.ActAnimation", CreateOfKind<ActAnimation>},
    {"Qelt.Act.ActAreaEffect", CreateOfKind<ActAreaEffect>},
    {"Qelt.Act.ActEffect", CreateOfKind<ActEffect>},
    {"Qelt.Act.ActLightningChain", CreateOfKind<ActLightningChain>},
    {"Qelt.Act.ActLinkEffect", CreateOfKind<ActLinkEffect>},
    {"Qelt.Act.ActSound", CreateOfKind<ActSound>},
    {"Qelt.Act.ActTrackEffect", CreateOfKind<ActTrackEffect>},
};

}  // namespace

// Compares whole names, so "ActEffect" without its prefix finds nothing. The result points into
// the constant table, so it stays valid and the caller must not delete it.
const ActKind* ActKind::Find(std::string_view fullName) {
    const ActKind* kind = std::ranges::find(kActKinds, fullName, &ActKind::fullName);
    return kind == std::end(kActKinds) ? nullptr : kind;
}

}  // namespace Qelt::Act
