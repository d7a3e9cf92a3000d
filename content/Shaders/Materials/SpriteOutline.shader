// An image with a line around its visible part. Its mesh is larger than the sprite and covers its neighbours in the
// atlas.

uniform vec4 _SpriteArea = vec4(0.0, 0.0, 1.0, 1.0);
uniform vec4 _Color = vec4(1.0);
uniform float _SampleRange = 2.0;
uniform float _Intensity = 1.0;

const float kMaxRange = 16.0;  // Same as SpriteOutline::kMaxWidth.
const int kDirections = 24;

// Reads only the sprite: everything beyond its edge is transparent.
vec4 SpriteAt(vec2 at, vec2 pixel) {
    vec2 inside = clamp(min(at - _SpriteArea.xy, _SpriteArea.zw - at) / pixel + 0.5, 0.0, 1.0);
    return Texel(clamp(at, _SpriteArea.xy, _SpriteArea.zw)) * inside.x * inside.y;
}

vec4 Shade() {
    vec2 pixel = max(fwidth(uv), 1e-6);
    vec2 range = clamp(_SampleRange, 0.0, kMaxRange) / vec2(textureSize(_MainTex, 0));
    float near = 0.0;
    for (int i = 0; i < kDirections; ++i) {
        float angle = radians(360.0) * float(i) / float(kDirections);
        vec2 away = range * vec2(cos(angle), sin(angle));
        near = max(near, SpriteAt(uv + away, pixel).a);
        // Also checks a smaller circle, which finds parts that are thinner than the line.
        if (i % 3 == 0) near = max(near, SpriteAt(uv + away / 2.0, pixel).a);
    }
    vec4 image = SpriteAt(uv, pixel);
    float line = _SampleRange > 0.0 ? clamp(near * _Intensity, 0.0, 1.0) : 0.0;
    return image * color + Premultiply(_Color) * line * (1.0 - image.a) * color.a;
}
