// Two rails on sleepers, which become a dashed line at a distance. u is the distance along the track; v runs across it
// from -1 to 1.

const vec3 kBallast = vec3(228, 218, 194) / 255.0;
const vec3 kSleeper = vec3(176, 132, 99) / 255.0;
const vec3 kSteel = vec3(111, 127, 152) / 255.0;
const vec3 kDash = vec3(138, 106, 85) / 255.0;
// The length of a segment must be a multiple of this.
const float kSleepersApart = 0.2;

float Cover(float depth, float pixel) { return clamp(depth / pixel + 0.5, 0.0, 1.0); }

float Bars(float apart, float share, float pixel) {
    return Cover(share * apart / 2.0 - abs(fract(uv.x / apart + 0.5) - 0.5) * apart, pixel);
}

// Bars that are about `growth` times as far apart as at a short distance. When `growth` increases, every other bar
// fades out and the others become larger, so that the bars do not seem to move during a zoom.
float ThinnedBars(float growth, float share, float pixel) {
    float level = log2(max(growth, 1.0));
    float apart = kSleepersApart * exp2(floor(level));
    return mix(Bars(apart, share, pixel), Bars(2.0 * apart, share, pixel), smoothstep(0.8, 1.0, fract(level)));
}

vec4 Shade() {
    float eyeDistance = 1.0 / gl_FragCoord.w;
    float along = max(length(vec2(dFdx(uv.x), dFdy(uv.x))), 1e-5);
    float across = max(length(vec2(dFdx(uv.y), dFdy(uv.y))), 1e-5);
    float aside = abs(uv.y);

    float sleeper = ThinnedBars(eyeDistance / 36.0, 0.42, along) * Cover(0.76 - aside, across);
    vec3 paint = mix(mix(kBallast, kSleeper, sleeper), kSteel, Cover(0.085 - abs(aside - 0.42), across));
    vec4 track = vec4(paint, 1.0) * Cover(1.0 - 0.5 * across - aside, across);

    float dash = ThinnedBars(eyeDistance / 21.0, 0.64, along) * Cover(0.16 - aside, across);
    vec4 line = mix(vec4(0.7), vec4(kDash, 1.0), dash) * Cover(0.32 - aside, across);
    return mix(track, line, smoothstep(260.0, 420.0, eyeDistance));
}
