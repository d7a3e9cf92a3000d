// A sprite among solid objects. Casts its outline as a self shadow and receives the shadows of the others.
#pragma tag DisplayShadow Cutout
#pragma keywords SHADOW_ON PCF_ON
#pragma include Shared/Shade

vec4 Shade() {
    vec4 paint = Texel(uv) * color;
#ifdef SHADOW_ON
    // Moved towards the light, so that the sprite's own outline does not shade it.
    paint.rgb = Shaded(paint.rgb, ShadeAt(worldPosition - 0.2 * LightWay(), vec3(0.0)));
#endif
    return paint;
}
