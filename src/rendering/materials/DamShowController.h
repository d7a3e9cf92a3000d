#pragma once

#include "engine/scene/Component.h"

class Material;
class Particles;

/// Makes the particles of its object show a number. Their material cuts it from a sheet of "_x_cnt" by "_y_cnt" glyphs:
/// the digits, then a percent sign. "_Len" tells how many glyphs there are, and "_v1", "_v2" … which, from the right.
class DamShowController final : public Component {
public:
    static constexpr int kPercentGlyph = 10;

    /// Keeps particles, material and glyph counts as they were last looked up.
    bool mInitFlag = false;

    /// Shows the value without its sign and rounded up; one below 1 as a percentage. The sizes are those that the whole
    /// sheet would have; particles are flat, so `z_size` changes nothing. A value that the material cannot show is
    /// logged and leaves the last one standing.
    void SetValue(float damageValue, float r, float g, float b, float x_size, float y_size, float z_size);
    void SetValue(float damageValue, float r, float g, float b, float size);

private:
    void FirstFrame() override { Init(); }
    void Init();

    Ref<Particles> mParticle;
    Ref<Material> mParticleMt;
    float mXNumCnt = 0;
    float mYNumCnt = 0;
};
