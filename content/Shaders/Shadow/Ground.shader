// Darkens the ground where the mask of `GroundShadows` is set.
#pragma blend Multiply
#pragma keywords SOFT
#pragma include Shared/Shade

const float kStrength = 0.28;

vec4 Shade() {
#ifdef SOFT
    vec2 off = 0.75 / vec2(textureSize(_MainTex, 0));
    vec2 aslant = vec2(off.x, -off.y);
    float cover = (Texel(uv + off).a + Texel(uv - off).a + Texel(uv + aslant).a + Texel(uv - aslant).a) / 4.0;
#else
    float cover = Texel(uv).a;
#endif
    return vec4(kShadeTint, 1.0) * kStrength * cover;
}
