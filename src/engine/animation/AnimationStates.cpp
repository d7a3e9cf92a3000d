/*
 * Describes the fields of animation states and registers the asset kind that decodes ".states" and
 * ".controller" files with `DecodeStoredAsset`.
 */
#include "engine/animation/AnimationStates.h"

#include "engine/content/StoredAsset.h"

namespace {

const AssetKind kStatesKind(TypeOf<AnimationStates>(), {".states", ".controller"}, DecodeStoredAsset<AnimationStates>);

}  // namespace

void AnimationState::Describe(Fields& fields) {
    fields.Field("clip", &AnimationState::clip);
    fields.Field("next", &AnimationState::next);
    fields.Field("follows", &AnimationState::follows);
}

void AnimationLayer::Describe(Fields& fields) {
    fields.Field("start", &AnimationLayer::start);
    fields.Field("states", &AnimationLayer::states);
}

void AnimationStates::Describe(Fields& fields) { fields.Field("layers", &AnimationStates::layers); }

// States without a clip add nothing, so there can be fewer names than states.
std::vector<std::string> AnimationStates::ClipNames() const {
    std::vector<std::string> names;
    for (const AnimationLayer& layer : layers) {
        for (const auto& [name, state] : layer.states) {
            if (state.clip) names.push_back(state.clip->Name());
        }
    }
    return names;
}
