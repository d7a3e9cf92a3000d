// A transparent colour with a line along each edge, for triangles whose corners have the uvs (0, 0), (1, 0) and (0, 1).

uniform vec4 _Color = vec4(1.0);

vec4 Shade() {
    vec3 shares = vec3(uv, 1.0 - uv.x - uv.y);
    vec3 pixels = shares / fwidth(shares);
    float line = clamp(1.2 - min(pixels.x, min(pixels.y, pixels.z)), 0.0, 1.0);
    return Premultiply(_Color) * mix(0.12, 0.7, line);
}
