/*
 * Draws a beam between an effect and its target. `InitMove` collects the ribbons, places the start
 * and end pieces and then shows the beam; `Update` only calls `Stretch`, which moves the ribbon
 * ends and scrolls the texture. The pieces are placed once per start, while the ribbons are
 * updated in each step. `Clear` hides the beam and takes the end piece back.
 */
#include "battle/effects/moves/TSEffectBeamMove.h"

#include "battle/effects/TSEffect1.h"
#include "engine/loop/Time.h"
#include "engine/particles/Ribbon.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

namespace {

void PlaceBeamPiece(SceneObject& piece, const Ref<SceneObject>& unit, MountPointEnum mountPoint, Vector3 otherwise) {
    if (unit && mountPoint != MountPointEnum::NONE)
        MountPoint::Hang(piece, MountPoint::Find(*unit, mountPoint));
    else
        piece.SetPosition(otherwise);
}

}  // namespace

bool TSEffectBeamMove::InitMove() {
    if (!TSEffectBaseMove::InitMove()) return false;
    TSEffect1& effect = Effect();
    effect.EffectBeamControl().SetBeamActive(false);
    // Rebuilt on each start, so that a restart does not list the same ribbons twice.
    effect.BeamLineRendererPrefab.clear();
    for (const Ref<SceneObject>& line : effect.GoBeamLineRendererPrefab) {
        if (line) effect.BeamLineRendererPrefab.push_back(line->GetComponent<Ribbon>());
    }
    // Update the ribbons now. Otherwise the previous beam would be visible until the first step.
    Stretch(0);

    const Ref<SceneObject> start = effect.BeamStartPrefab;
    const Ref<SceneObject> end = effect.BeamEndPrefab;
    if (start) PlaceBeamPiece(*start, effect.Src, effect.startMountPoint, tran->Position());
    if (start && end) start->LookAt(end->Position());
    if (end) PlaceBeamPiece(*end, effect.Target, effect.endMountPoint, GetBeamEndPoint());
    if (start && end) end->LookAt(start->Position());
    effect.EffectBeamControl().SetBeamActive(true);
    return true;
}

bool TSEffectBeamMove::Update() {
    // `Clear` empties `tran`, and `Stretch` reads its position without a check, so this test has
    // to come first.
    if (!TSEffectBaseMove::Update() || !tran) return false;
    Stretch(Time::Delta());
    return true;
}

void TSEffectBeamMove::Clear() {
    TSEffectBaseMove::Clear();
    TSEffect1& effect = Effect();
    effect.EffectBeamControl().SetBeamActive(false);
    // The end piece may hang on the target's mount point. It goes back to the effect so that it
    // does not stay behind on the target.
    if (effect.BeamEndPrefab) effect.BeamEndPrefab->SetParent(effect.Owner());
}

Vector3 TSEffectBeamMove::GetBeamEndPoint() const {
    const TSEffect1& effect = Effect();
    if (effect.endMountPoint != MountPointEnum::NONE && targetTran) return targetTran->Position();
    // Without a target, the beam ends at the effect itself and has no length.
    return effect.Target ? effect.Target->Position() : effect.Owner().Position();
}

void TSEffectBeamMove::Stretch(float seconds) const {
    const TSEffect1& effect = Effect();
    const Vector3 start = tran->Position();
    const Vector3 end = GetBeamEndPoint();
    // A distance of 12 and a length scale of 4 repeat the texture 3 times. A scale of 0 would
    // divide by zero, so the texture is stretched once over the whole beam.
    const float repeats =
        effect.fBeamTextureLengthScale == 0 ? 1 : Distance(start, end) / effect.fBeamTextureLengthScale;
    for (const Ref<Ribbon>& ribbon : effect.BeamLineRendererPrefab) {
        if (!ribbon) continue;
        ribbon->points = {start, end};
        const Ref<Material> material = ribbon->SharedMaterial();
        if (!material) continue;
        material->SetTextureScale(Material::kMainTexture, {repeats, 1});
        // The offset builds on the previous one. At a scroll speed of 2, a step of 0.1 seconds
        // moves it back by 0.2, and `Stretch(0)` leaves it unchanged.
        material->SetTextureOffset(Material::kMainTexture,
                                   material->TextureOffset() - Vector2{seconds * effect.fBeamTextureScrollSpeed, 0});
    }
}

}  // namespace Game::Effect
