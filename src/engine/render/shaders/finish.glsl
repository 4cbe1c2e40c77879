// keywords: SMOOTH_EDGES ABERRATION VIGNETTE BLOOM MOTION_BLUR TINT
// include: corners areas
#ifdef FRAGMENT
uniform sampler2D picture;
uniform sampler2D mask; // what glows, blurred
uniform float _EdgeSteps;
uniform float _Aberration;
uniform float _Vignette;
uniform float _Bloom;
uniform float _MotionBlur;
uniform vec4 _Tint; // a: how strong

// Green alone tells edges apart.
float Green(vec2 at) { return texture(picture, at).g; }
bool IsEdge(float lowest, float highest) { return highest - lowest > max(0.04, highest * 0.12); }

#ifdef SMOOTH_EDGES
// Between two points on both sides of an edge.
float Middle(vec2 here, vec2 across) { return (Green(here) + Green(across)) * 0.5; }

// How many steps it is along an edge between two points to each of its ends, and how what is there differs from it.
void FindEnds(vec2 here, vec2 across, vec2 step, float edge, float threshold, out vec2 first, out vec2 second) {
    first = second = vec2(0.0);
    bool goesBack = true, goesOn = true;
    float steps = 1.0;
    for (; steps < _EdgeSteps && (goesBack || goesOn); steps += 1.0 + floor(steps * 0.4)) {
        vec2 away = step * steps;
        if (goesBack) first = vec2(steps, Middle(here - away, across - away) - edge);
        if (goesOn) second = vec2(steps, Middle(here + away, across + away) - edge);
        goesBack = goesBack && abs(first.y) <= threshold;
        goesOn = goesOn && abs(second.y) <= threshold;
    }
    if (goesBack) first.x = steps;
    if (goesOn) second.x = steps;
}

// How far to the next point across an edge it is, and how much of that shows in this one. Where a slanted edge makes
// steps, points near a step's end take a share of the neighbour.
vec3 AcrossEdge(float here) {
    vec2 texel = (floor(place * point.zw) + 0.5) * point.xy;
    vec2 rightwards = vec2(point.x, 0.0), upwards = vec2(0.0, point.y);
    float above = Green(texel + upwards), below = Green(texel - upwards);
    float left = Green(texel - rightwards), right = Green(texel + rightwards);
    float highest = max(here, max(max(above, below), max(left, right)));
    float lowest = min(here, min(min(above, below), min(left, right)));
    if (!IsEdge(lowest, highest)) return vec3(0.0);

    bool isLevel = abs(above + below - 2.0 * here) > abs(left + right - 2.0 * here);
    float onward = isLevel ? above : right, back = isLevel ? below : left;
    float side = abs(onward - here) > abs(back - here) ? 1.0 : -1.0;
    float across = side > 0.0 ? onward : back;
    vec2 step = isLevel ? rightwards : upwards, towards = (isLevel ? upwards : rightwards) * side;

    vec2 first, second;
    FindEnds(texel, texel + towards, step, (here + across) * 0.5, abs(across - here) * 0.25, first, second);
    vec2 nearest = first.x < second.x ? first : second;
    bool isOurs = (nearest.y < 0.0) != (here < across);
    float share = isOurs ? 0.5 - (nearest.x - 0.5) / (first.x + second.x - 1.0) : 0.0;
    // Corners, and edges that are steps all along, differ from most of what is around them.
    float apart = abs((above + below + left + right) * 0.25 - here) / (highest - lowest);
    return vec3(towards, max(share, Square(smoothstep(0.0, 1.0, apart)) * 0.75));
}
#endif

// What the picture shows there, with the share of a neighbour.
vec3 Seen(vec2 at, vec3 neighbour) {
    vec3 colour = texture(picture, at).rgb;
#ifdef SMOOTH_EDGES
    colour = mix(colour, texture(picture, at + neighbour.xy).rgb, neighbour.z);
#endif
    return colour;
}

void main() {
    vec2 fromMiddle = place - 0.5;
    vec3 neighbour = vec3(0.0);
#ifdef SMOOTH_EDGES
    neighbour = AcrossEdge(texture(picture, place).g);
#endif
    vec3 colour = Seen(place, neighbour);
#ifdef ABERRATION
    vec2 apart = fromMiddle * dot(fromMiddle, fromMiddle) * _Aberration * 0.09;
    colour.r = Seen(place - apart, neighbour).r;
    colour.b = Seen(place + apart, neighbour).b;
#endif
#ifdef MOTION_BLUR
    vec2 rush = fromMiddle * dot(fromMiddle, fromMiddle) * _MotionBlur * 0.12;
    colour = (colour + Seen(place - rush, neighbour) + Seen(place - rush * 2.0, neighbour)) / 3.0;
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
    shown = vec4(colour, 1.0);
}
#endif
