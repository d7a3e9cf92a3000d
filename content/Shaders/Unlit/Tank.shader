// The main texture in the colour of a tank's state. A streak of light moves up while the state changes.

uniform vec4 _BaseColor = vec4(1.0);
uniform float _LIGHT_GLITTER = 0.0;

vec4 Shade() {
    float gleam = _LIGHT_GLITTER * smoothstep(0.7, 1.0, sin(6.0 * worldPosition.y - 5.0 * time));
    return Texel(uv) * color * vec4(mix(_BaseColor.rgb, vec3(1.0), 0.25 + 0.5 * gleam), 1.0);
}
