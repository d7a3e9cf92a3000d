// An image with a moving band of light. SpriteFlashLight.h explains the values.

uniform vec4 _SpriteArea = vec4(0.0, 0.0, 1.0, 1.0);
uniform vec4 _Color = vec4(1.0);
uniform float _Angle = 100.0;
uniform float _Width = 0.5;
uniform float _FlashTime = 0.5;
uniform float _DelayTime = 0.5;
uniform float _LoopInterval = 2.0;

const float kBrightest = 0.8;

// From 0 to 1 while the band moves; otherwise the band is outside the sprite.
float Progress() {
    float sweep = max(_FlashTime, 1e-3);
    return mod(max(time - _DelayTime, 0.0), sweep + max(_LoopInterval, 0.0)) / sweep;
}

vec4 Shade() {
    // All distances are relative to the sprite's width and measured from its centre.
    vec2 area = _SpriteArea.zw - _SpriteArea.xy;
    vec2 texels = area * vec2(textureSize(_MainTex, 0));
    vec2 size = texels / texels.x;
    vec2 place = ((uv - _SpriteArea.xy) / area - 0.5) * size;

    vec2 forward = vec2(sin(radians(_Angle)), cos(radians(_Angle)));
    float halfWidth = max(_Width / 2.0, 1e-3);
    float reach = dot(abs(forward), size / 2.0) + halfWidth;
    float aside = abs(dot(place, forward) - mix(-reach, reach, Progress()));
    float light = kBrightest * _Color.a * (1.0 - smoothstep(0.0, halfWidth, aside));

    vec4 image = Texel(uv) * color;
    return vec4(mix(image.rgb, _Color.rgb * image.a, light), image.a);
}
