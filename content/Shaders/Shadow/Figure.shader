// A sprite among solid things. It casts its outline as a self shadow, and darkens in theirs.
#pragma tag DisplayShadow Cutout
#pragma keywords SHADOW_ON PCF_ON
#pragma include Shared/Shade

vec4 Shade() {
    vec4 paint = Texel(uv) * color;
#ifdef SHADOW_ON
    // A step towards the light, where its own outline cannot shade it.
    paint.rgb = Shaded(paint.rgb, ShadeAt(worldPosition - 0.2 * LightWay(), vec3(0.0)));
#endif
    return paint;
}
