// keywords: MARK_EDGES SMOOTH_EDGES ABERRATION VIGNETTE BLOOM MOTION_BLUR TINT
// include: areas
#ifdef FRAGMENT
uniform highp sampler2D picture; // else what is worked out from it would be rounded
uniform sampler2D mask; // what glows, blurred
uniform float _EdgeSteps;
uniform float _Aberration;
uniform float _Vignette;
uniform float _Bloom;
uniform float _MotionBlur;
uniform vec4 _Tint; // a: how strong

// Green alone tells edges apart.
float Exactly(ivec2 at) { return texelFetch(picture, clamp(at, ivec2(0), ivec2(pixel.zw) - 1), 0).g; }
bool IsEdge(float lowest, float highest) { return highest - lowest > max(0.04, highest * 0.12); }

#ifdef MARK_EDGES
// Points are worked out two by two: together, four of them and the ones beyond their corners know all sides.
float EdgeMark() {
    ivec2 at = ivec2(place * pixel.zw), outwards = (ivec2(gl_FragCoord.xy) & 1) * 2 - 1;
    float here = Exactly(at), beyond = Exactly(at + outwards);
    vec2 most = vec2(max(here, beyond), -min(here, beyond));
    most = max(most, most - float(outwards.x) * dFdx(most));
    most = max(most, most - float(outwards.y) * dFdy(most));
    return IsEdge(-most.y, most.x) ? 0.0 : 1.0;
}
#endif

#ifdef SMOOTH_EDGES
// How many steps it is along an edge between two points to its end, and what is there in place of the edge.
vec2 EndOfEdge(ivec2 here, ivec2 across, ivec2 step, float edge, float threshold) {
    float steps = 1.0, end = 0.0;
    for (; steps < _EdgeSteps; steps += 1.0 + floor(steps * 0.4)) {
        ivec2 onward = step * int(steps);
        end = (Exactly(here + onward) + Exactly(across + onward)) * 0.5 - edge;
        if (abs(end) > threshold) break;
    }
    return vec2(steps, end);
}

// Where a slanted edge makes steps, points near a step's end take a share of the neighbour across the edge.
vec2 AcrossEdge(vec2 at) {
    ivec2 texel = ivec2(at * pixel.zw);
    float here = Exactly(texel);
    float above = Exactly(texel + ivec2(0, 1)), below = Exactly(texel - ivec2(0, 1));
    float left = Exactly(texel - ivec2(1, 0)), right = Exactly(texel + ivec2(1, 0));
    float highest = max(here, max(max(above, below), max(left, right)));
    float lowest = min(here, min(min(above, below), min(left, right)));
    if (!IsEdge(lowest, highest)) return at;

    bool isLevel = abs(above + below - 2.0 * here) > abs(left + right - 2.0 * here);
    float onward = isLevel ? above : right, back = isLevel ? below : left;
    float side = abs(onward - here) > abs(back - here) ? 1.0 : -1.0;
    float across = side > 0.0 ? onward : back;
    ivec2 step = isLevel ? ivec2(1, 0) : ivec2(0, 1);
    ivec2 beyond = texel + step.yx * int(side);
    vec2 towards = (isLevel ? vec2(0.0, pixel.y) : vec2(pixel.x, 0.0)) * side;

    float edge = (here + across) * 0.5, threshold = abs(across - here) * 0.25;
    vec2 first = EndOfEdge(texel, beyond, -step, edge, threshold);
    vec2 second = EndOfEdge(texel, beyond, step, edge, threshold);
    vec2 nearest = first.x < second.x ? first : second;
    bool isOurs = (nearest.y < 0.0) != (here < edge);
    float share = isOurs ? 0.5 - (nearest.x - 0.5) / (first.x + second.x - 1.0) : 0.0;
    // Corners, and edges that are steps all along, differ from most of what is around them.
    float apart = abs((above + below + left + right) * 0.25 - here) / (highest - lowest);
    return at + towards * max(share, Square(smoothstep(0.0, 1.0, apart)) * 0.75);
}
#endif

void main() {
    vec2 at = place;
    vec2 fromMiddle = place - 0.5;
#ifdef SMOOTH_EDGES
    at = AcrossEdge(at);
#endif
    vec3 colour = texture(picture, at).rgb;
#ifdef ABERRATION
    vec2 apart = fromMiddle * dot(fromMiddle, fromMiddle) * _Aberration * 0.09;
    colour.r = texture(picture, at - apart).r;
    colour.b = texture(picture, at + apart).b;
#endif
#ifdef MOTION_BLUR
    vec2 rush = fromMiddle * dot(fromMiddle, fromMiddle) * _MotionBlur * 0.12;
    colour = (colour + texture(picture, at - rush).rgb + texture(picture, at - rush * 2.0).rgb) / 3.0;
#endif
#ifdef BLOOM
    colour += texture(mask, place).rgb * _Bloom * max(1.0 - colour, 0.0); // what is bright keeps its lines
#endif
#ifdef TINT
    colour = mix(colour, dot(colour, vec3(0.3, 0.59, 0.11)) * _Tint.rgb * 1.6, _Tint.a);
#endif
#ifdef VIGNETTE
    colour *= 1.0 - _Vignette * smoothstep(0.12, 0.62, dot(fromMiddle, fromMiddle) * 1.3);
#endif
#ifdef MARK_EDGES
    gl_FragDepth = EdgeMark();
#endif
    shown = vec4(colour, 1.0);
}
#endif
