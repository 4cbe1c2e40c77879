// keywords: _FOGOFF _REFLECTIONS _DLC1_WAVEMASK
// textures: _WaveMask _FoamMask
// blend: alpha
// queue: 2450
// sides: both
// include: water sea_foam sea_face
BETWEEN vec2 surface;   // its height, and how deep the water is by the chart
BETWEEN vec4 shadowPlace;
#ifdef LAMPS
BETWEEN vec4 lampLight; // that arrives there; a: how much of it is of beams
BETWEEN vec2 glints;    // their place in the foam's mask: they lie across the nearest beam and go with its lamp
#endif

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition; // y: how much foam lies there

void main() {
    vec2 place = vertexPosition.xz;
    vec2 chart = Chart(place);
    vec3 swell = Swell(place) * chart.x;
    surface = vec2(swell.x, chart.y);
    breaker = Breaker(place, swell) * vec2(1.0, chart.x * chart.x);
    // From afar a cap would be a thread, and where the sea's faces grow wide it has no form.
    float away = distance(place, cameraPosition.xz), far = smoothstep(20.0, 100.0, away);
    float formed = smoothstep(12.0, 26.0, away) * Fade(100.0, 127.0, away); // nor right below the eye
    breaker *= vec2(1.0 - 0.6 * far, formed);
    float heap = max(vertexPosition.y * 0.2, (0.25 + 0.45 * far) * breaker.y * Fade(0.0, 2.0, abs(breaker.x)));
    vec3 position = vec3(place.x, surface.x + heap, place.y); // foam is heaped up
    shadowPlace = ShadowPlace(position);
    float streaks = Streaks(place) * chart.x * smoothstep(16.0, 30.0, away) * Fade(40.0, 75.0, away);
    foamCover = vec3(AlongWind(place) * vec2(0.1, 0.24), max(vertexPosition.y, streaks));
    gl_Position = worldToClip * vec4(position, 1.0);
#ifdef LAMPS
    lampLight = LampsOn(position);
    vec2 onward = normalize(lampDirections[0].xz), way = place - lampPlaces[0].xz;
    glints = vec2(way.x * onward.y - way.y * onward.x, dot(way, onward)) * vec2(0.13, 0.5);
#endif
    LightFace(chart.x);
#ifdef PLAIN // It hides the ground, and no shadow falls on it.
    ownLight.rgb += WaterColour(Square(surface.y) * 0.8) * (shadeLight + sunLight.rgb) + Glitter(sunLight.a);
#endif
}
#else
uniform sampler2D _FoamMask; // how thick foam must lie to whiten a place
uniform highp sampler2D sceneDepth; // else it would be rounded

#ifdef _REFLECTIONS
uniform sampler2D _PlanarReflectionTexture;
#else
uniform sampler2D mirrored;
#endif

// The way that a look takes through the water, in shares of its way to the surface.
float WayBelow() {
    float behind = texelFetch(sceneDepth, ivec2(gl_FragCoord.xy), 0).r * 2.0 - 1.0;
    return max(gl_FragCoord.w / (clipToWorld[2].w * behind + clipToWorld[3].w) - 1.0, 0.0);
}

// What the water itself and all below it send back.
vec4 BusyLight() {
    // Ground falls away from the shore, so that below the surface it lies deeper than where the look ends.
    float below = WayBelow(), way = below / gl_FragCoord.w;
    float depth = below * (cameraPosition.y - surface.x) + way * 0.12;
    // Foam washes shallows, but not what merely stands in deep water.
    float shallow = max(depth, Square(surface.y) * 0.8);
    // Waves run up the shore: foam comes in with them, thins out behind them, and at the end lies the wider for a
    // while.
    float time = Turns() * 1.1 + ownLight.a * 0.06, wave = fract(-shallow * 0.64 - time), end = fract(-time);
    float reach = 0.16 + 0.8 * end * end * (1.0 - end);
    float washed = max(depth, Square(surface.y) * 0.006); // a hull in deep water has a wake of its own
    float foam = Fade(reach, reach + 0.04, washed + ownLight.a * 0.04);
    foam = min(foam + Square(Square(wave)) * clamp(0.9 - shallow * 0.6, 0.0, 0.7), 1.0);
    float opacity = max(1.0 - 0.6 * exp2(-way - 0.6 * surface.y), foam);
    float shine = Sunshine(shadowPlace);
    vec3 colour = mix(WaterColour(shallow), _FoamColor.rgb * _FoamColor.rgb, foam);
    return vec4(min(colour * (shadeLight + sunLight.rgb * shine), 0.9) + Glitter(sunLight.a) * shine, opacity);
}

// From -1 to 1 and back, in straight lines.
vec2 Zigzag(vec2 along) { return abs(fract(along) - 0.5) * 4.0 - 1.0; }

vec3 MirroredLight() {
    vec2 place = gl_FragCoord.xy * pixel.xy + mirror.xy;
#ifdef _REFLECTIONS
    vec3 image = texture(_PlanarReflectionTexture, place).rgb;
    return image * image * mirror.z;
#else
    // Waves draw its edges aside.
    vec2 bend = Zigzag(foamCover.xy * vec2(5.2, 3.1) + Turns() * vec2(0.38, -0.25));
    vec4 image = texture(mirrored, place + vec2(0.0018 * (bend.x + 0.6 * bend.y), 0.0));
    image.rgb /= max(image.a, 0.01);
    vec3 seen = image.rgb * image.rgb * vec3(0.86, 0.88, 1.0); // in the colours of the water
    return (seen - mirroredSky) * (smoothstep(0.15, 0.6, image.a) * 0.85 * mirror.z);
#endif
}

#ifdef LAMPS
// It brings out the waves in their own colour, and lays glints across its way, as the moon does.
vec3 InBeam(vec3 light) {
    float turned = smoothstep(0.2, 1.1, foamLight.a), near = min(lampLight.a * 2.4, 1.0);
    light *= 1.0 + near * (1.2 + 2.6 * turned) * max(1.0 - 5.0 * light.g, 0.0) * vec3(1.8, 1.2, 0.75);
    float fleck = texture(_FoamMask, glints + Turns() * vec2(0.04, 0.5) + 0.1 * sin(glints.yx * 3.0)).r;
    float density = min(lampLight.a * (1.65 + 0.3 * turned), 0.7);
    float glint = clamp((0.7 * density - fleck) * 6.0, 0.0, 1.0) * 0.8 * density;
    return mix(light, max(light, vec3(0.72, 0.47, 0.17)), glint);
}
#endif

void main() {
    vec4 light = vec4(ownLight.rgb, 1.0);
#if !defined(DULL) || defined(_REFLECTIONS) // which shows the sky too
    light.rgb += MirroredLight();
#endif
#ifndef PLAIN
    light = BusyLight() + vec4(light.rgb, 0.0);
#endif
#ifdef CALM
    float foam = 0.35 * clamp(foamCover.z * 2.5 - 0.8, 0.0, 1.0);
#else
    // Where it thins out, holes open in it and grow until only flecks are left.
    float cover = FoamCover(), spare = cover - texture(_FoamMask, foamCover.xy).r;
    float sharpness = gl_FragCoord.w / (0.015 * gl_FragCoord.w + 0.0018);
    float foam = clamp(spare * sharpness, 0.0, min(1.6 * cover, 0.9));
    // Bubbles below the surface brighten it around foam, where it isn't bright already.
    vec3 airy = light.rgb * 0.6 + foamLight.rgb * _ShallowColor.rgb * _ShallowColor.rgb * 0.25;
    float bubbles = clamp((spare + 0.25 * cover) * sharpness, 0.0, 0.6);
    light.rgb += airy * max(1.0 - light.rgb, 0.0) * bubbles;
#endif
    light = mix(light, vec4(foamLight.rgb, 1.0), foam);
#ifdef LAMPS
    if (lampLight.a > 0.0) light.rgb = InBeam(light.rgb);
    light.rgb += lampLight.rgb * max(1.0 - light.rgb, 0.0) * (0.7 * foam);
#endif
    shown = vec4(sqrt(light.rgb), light.a);
}
#endif
