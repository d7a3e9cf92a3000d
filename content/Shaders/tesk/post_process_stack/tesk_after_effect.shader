// A Gaussian blur in two passes: 14 is vertical, 15 horizontal. _Parameter.x makes it wider.
#pragma blend Solid
#pragma passes 14 15

uniform vec4 _Parameter = vec4(1.0, 0.0, 0.0, 0.0);

const float kWeights[4] = float[](0.324, 0.232, 0.0855, 0.0205);

vec4 Shade() {
    vec2 direction = PASS == 14 ? vec2(0.0, 1.0) : vec2(1.0, 0.0);
    // Steps are pixels of the target, so that the blur has the same width in a pass that also shrinks the picture.
    vec2 stride = direction * fwidth(uv) * _Parameter.x;
    vec4 sum = Texel(uv) * kWeights[0];
    for (int i = 1; i < 4; ++i) sum += (Texel(uv + stride * i) + Texel(uv - stride * i)) * kWeights[i];
    return sum;
}
