// A matt surface lit by the scene's lights. Casts and receives shadows.
#pragma blend Solid
#pragma tag DisplayShadow Opaque
#pragma keywords SUN_ALONE SHADOW_ON PCF_ON
#pragma include Shared/Light
#pragma include Shared/Shade

uniform vec4 _Color = vec4(1.0);

vec4 Shade() {
    vec3 paint = (Texel(uv) * color * _Color).rgb * Illumination();
    return vec4(Shaded(paint, ShadeAt(worldPosition, normal)), 1.0);
}
