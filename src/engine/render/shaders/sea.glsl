// keywords: _FOGOFF _REFLECTIONS
// textures: _WaveMask _DLC1WaveMask _FoamMask
// blend: alpha
// queue: 2450
// sides: both
// include: water white_water sea_breakers sea_ripples sea_lamps sea_face
BETWEEN vec2 surface;     // how far it lies below the eye, and how deep the water is by the chart
BETWEEN vec2 inPicture;   // its place there, times how far ahead it is
flat BETWEEN vec2 depths; // what turns those of the picture into 1 / metres ahead
BETWEEN vec4 shadowPlace;

#ifdef VERTEX
layout(location = 0) in vec3 vertexPosition; // y: how much foam lies there

void main() {
    vec2 place = vertexPosition.xz;
    vec2 chart = Chart(place);
    vec3 swell = Swell(place) * chart.x;
    surface = vec2(cameraPosition.y - swell.x, chart.y);
    vec3 position = vec3(place.x, swell.x + 0.2 * vertexPosition.y, place.y); // foam is heaped up
    gl_Position = worldToClip * vec4(position, 1.0);
    inPicture = 0.5 * (gl_Position.xy + gl_Position.w);
    depths = vec2(2.0 * clipToWorld[2].w, clipToWorld[3].w - clipToWorld[2].w);
    shadowPlace = ShadowPlace(position);
    PlaceFoam(position, vertexPosition.y, chart.x);
    PlaceRipples(position, swell.yz);
#ifdef LAMPS
    PlaceLampLight(position);
#endif
    LightFace(chart.x);
    ColourWater();
#ifdef PLAIN // It hides the ground, which close to land lies deeper than the chart says.
    vec3 water = WaterColour(max(Square(surface.y) * 0.8, 5.0));
    ownLight.rgb += water * shadeLight;
    sunLight = water * sunLight + glitter;
#ifndef SHADED
    ownLight.rgb += sunLight;
#endif
#endif
#ifdef BARE
    vec3 dark = sqrt(max(ownLight.rgb, 0.0));
    rippleLight = sqrt(ownLight.rgb + rippleLight) - dark;
#ifdef SHADED
    sunLight = sqrt(ownLight.rgb + sunLight) - dark;
#endif
    ownLight.rgb = dark;
#endif
}
#else
uniform sampler2D sceneDepth;

#ifdef _REFLECTIONS
uniform sampler2D _PlanarReflectionTexture;
#else
uniform sampler2D mirrored;
#endif

// The way that a look takes through the water, in shares of its way to the surface.
float WayBelow(vec2 place) {
    return max(gl_FragCoord.w / (texture(sceneDepth, place).r * depths.x + depths.y) - 1.0, 0.0);
}

// What the water itself and all below it send back.
vec4 BusyLight(vec2 place) {
    // Ground falls away from the shore, so that below the surface it lies deeper than where the look ends.
    float below = WayBelow(place), way = below / gl_FragCoord.w;
    float depth = below * surface.x + way * 0.12;
    // Foam washes shallows, but not what merely stands in deep water.
    float shallow = max(depth, Square(surface.y) * 0.8);
    float wave = fract(-shallow * 0.64 - ownLight.a), reach = deepColour.a;
    // A hull has a wake of its own, also beside the shore. From afar the chart is too coarse to tell.
    float washed = max(depth, Square(surface.y) * mix(0.03, reach, Fade(25.0, 45.0, 1.0 / gl_FragCoord.w)));
    float foam = 1.0 - clamp((washed + 0.07 * Ripples() - reach) * 25.0, 0.0, 1.0); // thins out behind each wave
    foam = min(foam + Square(Square(wave)) * clamp(0.9 - shallow * 0.6, 0.0, 0.7), 1.0);
    float opacity = max(1.0 - 0.6 * exp2(-way - 0.6 * surface.y), foam);
    float shine = Sunshine(shadowPlace);
    vec3 water = min(WaterColour(shallow) * (shadeLight + sunLight * shine), 0.9);
    vec3 white = max(foamLight.rgb * (0.6 + 0.35 * shine) - ownLight.rgb, 0.0); // both have the haze
    return vec4(mix(water, white, foam) + glitter * shine, opacity);
}

// What images change about the light of the mere sky. Waves draw their edges aside.
vec3 MirroredLight(vec2 place) {
    place += mirror.xy;
#ifdef _REFLECTIONS
    vec3 image = texture(_PlanarReflectionTexture, place + vec2(0.004, 0.016) * Ripples()).rgb;
    return (image * image - mirroredSky) * mirror.z;
#else
    vec4 image = texture(mirrored, place + vec2(0.0012, 0.002) * Ripples());
    image.rgb *= 1.0 / max(image.a, 0.01);
    vec3 seen = image.rgb * image.rgb * vec3(0.86, 0.88, 1.0); // in the colours of the water
    return (seen - mirroredSky) * ((1.0 - Fade(0.15, 0.6, image.a)) * mirror.z);
#endif
}

void main() {
    vec4 light = vec4(ownLight.rgb + LightOfRipples(), 1.0);
#ifdef SHADED
    light.rgb += sunLight * Sunshine(shadowPlace);
#endif
#ifdef BARE
    shown = light;
#else
    vec2 place = inPicture * gl_FragCoord.w;
#if !defined(DULL) || defined(_REFLECTIONS) // which show clouds too
    light.rgb += MirroredLight(place);
#endif
#ifndef PLAIN
    light = BusyLight(place) + vec4(light.rgb, 0.0);
#endif
    vec2 foam = SeaFoam();
    vec3 white = foamLight.rgb;
    light.rgb += white * _ShallowColor.rgb * _ShallowColor.rgb * foam.y;
#ifdef LAMPS
    light.rgb += BeamsInWater(foamLight.a);
    white += LampsOnFoam();
#endif
    light = mix(light, vec4(white, 1.0), foam.x);
    shown = vec4(sqrt(max(light.rgb, 0.0)), light.a);
#endif
}
#endif
