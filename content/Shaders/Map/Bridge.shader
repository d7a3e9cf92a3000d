// Slabs in the colour of their vertices, with smooth edges where u or v is 1 or -1. They fade out at a distance where
// they are hardly visible.

vec4 Shade() {
    vec2 inside = clamp((1.0 - abs(uv)) / max(fwidth(uv), 1e-5), 0.0, 1.0);
    return color * inside.x * inside.y * (1.0 - smoothstep(130.0, 200.0, 1.0 / gl_FragCoord.w));
}
