// A face is lit as a whole, at its middle, haze included.
FACE vec3 shadeLight; // falls on the face from sky and lamps
FACE vec3 sunLight;   // falls on it where the sun shines
FACE vec3 glitter;    // what it mirrors of the sun
FACE vec4 ownLight;   // comes from it whatever lies below; a: the turns of the waves that wash shores there
FACE vec3 mirror; // how far what it mirrors is moved, and how much it mirrors
FACE vec3 mirroredSky;
FACE vec4 foamLight;  // what foam on the face sends back; a: how well the face catches beams

FACE vec4 deepColour;    // of the water; a: how far up a shore foam reaches now
FACE vec4 shallowColour; // what it has more where it is no deeper than that; a: how soon that ends

uniform float _Depth;
uniform vec4 _FoamColor;
uniform vec4 _ShallowColor;
uniform vec4 _DeepColor;

vec3 WaterColour(float depth) { return deepColour.rgb + shallowColour.rgb * exp2(-depth * shallowColour.a); }

#ifdef VERTEX
layout(location = 1) in vec3 faceCentre;
layout(location = 3) in vec2 faceChance; // from -1 to 1

// The slope of short waves that only light shows, along with the wind. They fade where faces are too wide for them.
vec2 Chop(vec2 place, float width) {
    vec2 slope = vec2(0.0);
    slope += vec2(0.95, 0.31) * cos(dot(place, vec2(0.95, 0.31)) * 0.9 - time * 2.2) * Fade(1.5, 3.5, width);
    slope += vec2(0.99, -0.1) * cos(dot(place, vec2(0.99, -0.1)) * 0.55 - time * 1.7) * Fade(2.5, 5.5, width);
    slope += vec2(0.8, 0.6) * cos(dot(place, vec2(0.8, 0.6)) * 0.31 - time * 1.3) * Fade(4.0, 9.0, width);
    return slope;
}

// How much the face mirrors of light from where the sun is: a path towards it in which single faces glitter. The higher
// it stands, the wider the path.
float Glint(vec3 onward, float away) {
    float aside = onward.x * sunwards.z - onward.z * sunwards.x, higher = onward.y - sunwards.y;
    float ahead = smoothstep(0.0, 0.4, dot(onward.xz, sunwards.xz)), high = smoothstep(0.2, 0.6, sunwards.y);
    float path = exp(-aside * aside * mix(90.0, 30.0, high) - higher * higher * mix(4.0, 1.5, high)) * ahead;
    float shimmer = 0.5 + 0.5 * sin(faceChance.x * 9.0 + faceChance.y * 6.0 + time * 2.0);
    float glitter = Square(Square(shimmer));
    // Near faces are large: few of them flash, and faintly.
    float flash = 0.3 * smoothstep(0.93, 1.0, shimmer) * smoothstep(60.0, 110.0, away);
    flash = mix(0.05 + flash, 0.15, high);
    glitter = 0.08 + glitter * glitter * (1.6 + 2.0 * high);
    path *= mix(flash, glitter, smoothstep(45.0, 130.0, away * (1.0 - 0.55 * high)));
    return path * (1.0 - 0.85 * darkClouds) / (1.0 + high * path); // clouds hide it
}

// Crests let light through, and one side of the waves is always the brighter one: most by night, when little else
// shows them.
float Liveliness(float crest, vec2 slope, float night) {
    float towardsLight = dot(slope, vec2(0.8, 0.6));
    float brightness = exp((0.3 + 0.4 * night) * crest + (2.5 + 4.0 * night) * towardsLight);
    return min(mix(brightness, 0.3 + 0.8 * brightness, night), 3.0 - 1.2 * night);
}

// How much a place lies on the way to where light burns below dark clouds.
float BurningPath(vec3 ray) {
    vec2 ahead = normalize(ray.xz);
    float aside = ahead.x * clearing.z - ahead.y * clearing.x;
    return darkClouds * mirroredClearing * exp(-aside * aside * 45.0) * smoothstep(0.0, 0.5, dot(ahead, clearing.xz));
}

// Below dark clouds a burning horizon would turn waves into brown dunes.
vec3 Cooled(vec3 light, float share) {
    return mix(light, dot(light, vec3(0.33)) * vec3(0.5, 0.92, 1.5), share * darkClouds * (1.0 - nightfall));
}

// Clouds of fine weather throw wide shadows that wander over the sea, but none on the boat.
float CloudShadow(vec2 place, float away) {
    place += 40.0 * sin(place.yx * 0.017);
    float cover = sin(dot(place, vec2(0.0125, 0.0051)) - time * 0.03);
    cover += sin(dot(place, vec2(-0.0057, 0.0152)) - time * 0.03);
    float fine = smoothstep(0.2, 0.5, sunwards.y) * (1.0 - cloudCover);
    return smoothstep(0.3, 0.9, cover) * smoothstep(30.0, 90.0, away) * fine;
}

struct Face {
    vec3 centre;
    vec3 ray;   // from the eye to it
    float away; // metres from there
    vec2 swell; // the slope of the waves below it
    vec2 slope; // its own
    float crest;
    vec3 onward;   // where the ray goes from it
    float rising;  // how far up the waves as a whole would send it
    float mirrors; // how much of the light
    float haze;
};

// What a face mirrors, and what the waves as a whole do: light tells of these more than of single faces.
void Mirror(inout Face face) {
    face.onward = reflect(face.ray, normalize(vec3(-face.slope.x, 1.0, -face.slope.y)));
    face.onward.y = abs(face.onward.y);
    vec2 broad = mix(face.swell, face.slope, 0.45) * 1.3;
    vec3 facing = normalize(vec3(-broad.x, 1.0, -broad.y));
    float steep = 1.0 - max(dot(facing, -face.ray), 0.0), glancing = Square(Square(steep)) * steep;
    face.rising = face.ray.y + 2.0 * (1.0 - steep) * facing.y;
    // By a low sun even near water takes the sky's colours, but for that right before the eye.
    float low = Fade(0.2, 0.5, sunwards.y) * (1.0 - nightfall) * smoothstep(15.0, 35.0, face.away);
    face.mirrors = 0.02 + 0.13 * low + 0.7 * glancing * (1.0 - 0.15 * low);
}

// A storm drives breakers over the swell, and fills the air with spray.
void Roughen(inout Face face, float strength) {
    face.haze = mix(face.haze, 1.0, roughness * 0.35 * smoothstep(40.0, 420.0, face.away));
#ifndef CALM
    Breakers breakers = BreakersAt(face.centre.xz);
    float formed = roughness * strength * Fade(110.0, 220.0, face.away);
    face.swell += breakers.slope * (0.6 * formed);
    face.crest += 0.45 * breakers.height * formed;
#endif
}

// strength is that of the waves.
Face FaceAt(vec3 middle, float strength) {
    Face face;
    vec3 swell = Swell(middle.xz) * strength;
    face.centre = vec3(middle.x, swell.x, middle.z);
    face.swell = swell.yz;
    face.crest = Crest(swell.x);
    face.haze = Fog(face.centre);
    face.away = distance(face.centre, cameraPosition);
    face.ray = (face.centre - cameraPosition) / face.away;
    Roughen(face, strength);
    // Near by, where faces are large, they differ less.
    float far = smoothstep(5.0, 50.0, face.away), uneven = mix(0.008, 0.03, far) + 0.04 * roughness * strength;
    vec2 slope = Chop(middle.xz, face.away / 18.0) * mix(0.05, 0.08, far) + faceChance * uneven;
    face.slope = face.swell + slope * (0.65 + 0.35 * strength);
    Mirror(face);
    return face;
}

// From 0 to 1. Then foam and the sky's image show the waves.
float Darkness() { return Fade(0.12, 0.28, skyLight.b); }

// From 0 to 1, for then waves must be seen in time.
float StormyNight() { return darkClouds * nightfall * Fade(0.1, 0.5, skyLight.g); }

// Light and lamps bring out the waves more than they would in truth. By a stormy night one side of each swell is lit,
// with a slow passage to the dark one.
float Liveliness(Face face) {
    float lively = Liveliness(face.crest, face.slope, max(Darkness(), 0.7 * darkClouds));
    float lit = smoothstep(-0.33, 0.42, dot(mix(face.swell, face.slope, 0.5), vec2(0.8, 0.6)));
    return mix(lively, 0.3 + 1.7 * lit, StormyNight());
}

// What of the sun a face mirrors. By day faint glitter is azure: else it would be grey on the blue.
vec3 Glitter(float strength) {
    vec3 azure = mix(vec3(1.0), vec3(0.0, 0.7, 1.6), smoothstep(0.2, 0.5, sunwards.y));
    return sunColour * strength * mix(azure, vec3(1.0), min(strength, 1.0));
}

void LightBySun(Face face, float lively) {
    vec3 turned = normalize(vec3(-4.0 * face.slope.x, 1.0, -4.0 * face.slope.y));
    float entering = smoothstep(0.0, 0.5, sunwards.y); // water throws back what comes from low
    float sunny = 1.0 - 0.35 * CloudShadow(face.centre.xz, face.away), clear = 1.0 - face.haze;
    float light = max(dot(turned, sunwards), 0.0) * entering * lively * (1.0 - face.mirrors) * clear * sunny;
    float glint = Glint(face.onward, face.away) * clear * sunny;
    // The moon glitters more than it shines.
    glitter = Glitter(glint * seenDisc * inversesqrt(max(sunColour.g, 0.25)));
    sunLight = sunColour * light;
}

// Between a warm sky's image and the blue of the water lies violet, as painters have it, and azure below a pale one.
vec3 SkyOn(Face face) {
    // Rough water mirrors more of the clouds.
    vec3 onward = face.onward + vec3(0.0, 0.3 * _FoamAmount, 0.0);
    // Before a glow no face stands out.
    onward.y = mix(onward.y, abs(face.rising) + 0.35 * _FoamAmount, 0.8 * darkClouds);
    vec3 image = Cooled(SkyLight(onward), 0.75);
    float warmth = clamp((fogColour.r - fogColour.b) * 2.0, 0.0, 1.0);
    vec3 tint = mix(vec3(0.25, 0.9, 1.18), vec3(1.08, 0.71, 1.22), warmth);
    return image * mix(vec3(1.0), tint, 1.0 - face.mirrors * face.mirrors);
}

// How much a face mirrors of what stands around it.
float MirroredShare(Face face) {
    float left = 1.0 - 0.5 * smoothstep(0.3, 0.8, sunwards.y); // by a high sun, which lights the water itself
    left *= Fade(0.5, roughestMirror, _FoamAmount); // rough water breaks images
    left *= smoothstep(10.0, 22.0, face.away); // else the captain's own boat would leave blots in its wake
    return 0.85 * face.mirrors * (1.0 - face.haze) * left;
}

// A camera's images are those of a level sea in clear air. They take no more light from a face than it has of the sky.
void MirrorLevelSky(Face face) {
    vec3 level = clamp(SkyLight(reflect(face.ray, vec3(0.0, 1.0, 0.0))), 0.001, 1.0), share = mirroredSky / level;
    mirror.z *= clamp(min(share.r, min(share.g, share.b)), 0.4, 1.0) * (1.0 - ThickFog());
    mirroredSky = level;
}

// What comes through a crest, where that is thin. In a storm whole walls of water shine.
vec3 LightThrough(Face face) {
    float thin = smoothstep(0.1, 0.8, face.crest) * (0.3 - 0.2 * min(_FoamAmount, 1.0));
    float wall = smoothstep(-0.3, 0.45, dot(face.slope, face.ray.xz)) * smoothstep(-0.9, 0.8, face.crest);
    vec3 light = mix((shadeLight + sunLight) * thin, StormLight() * (0.46 * wall * wall), roughness);
    return _ShallowColor.rgb * _ShallowColor.rgb * light;
}

// How well a face catches a beam, which comes from where the eye is.
float Catching(Face face) {
    return clamp(1.15 + 4.0 * dot(face.slope - 0.85 * face.swell, face.ray.xz) + 0.16 * faceChance.x, 0.4, 1.6);
}

vec3 LightOfFoam(Face face, float lively, vec3 burning) {
    vec3 light = WhiteLight() * (0.75 + 0.3 * min(lively, 1.4));
    light += burning * (0.7 * smoothstep(12.0, 40.0, face.away));
    // Its faces show even in bright light.
    return _FoamColor.rgb * _FoamColor.rgb * min(light, 1.0) * (0.93 + 0.07 * faceChance.x);
}

vec3 InStorm(vec3 colour) { return mix(colour, dot(colour, vec3(0.33)) * vec3(0.3, 0.8, 1.05), 0.7 * darkClouds); }

// Shallows are bright. Waves run up the shore: foam comes in with them, and at the end lies the wider for a while.
void ColourWater() {
    deepColour.rgb = InStorm(_DeepColor.rgb * _DeepColor.rgb);
    shallowColour = vec4(InStorm(_ShallowColor.rgb * _ShallowColor.rgb) - deepColour.rgb, 5.0 / max(_Depth, 0.1));
    ownLight.a = Turns() * 1.1 + faceChance.x * 0.06;
    float end = fract(-ownLight.a);
    deepColour.a = (0.16 + 0.8 * end * end * (1.0 - end)) * (1.0 + 1.6 * roughness);
}

void LightFace(float strength) {
    Face face = FaceAt(faceCentre, strength);
    float lively = Liveliness(face), clear = (1.0 - face.mirrors) * (1.0 - face.haze);
    shadeLight = skyLight * (1.0 + vec3(2.3, 2.8, 2.4) * StormyNight()) * (lively * clear);
    LightBySun(face, lively);
    mirror = vec3(face.slope * 0.04, MirroredShare(face));
    mirroredSky = SkyOn(face);
    vec3 own = mirroredSky * (mix(1.0, lively, Darkness()) * face.mirrors) + LightThrough(face);
#ifdef _REFLECTIONS
    MirrorLevelSky(face);
#endif
    vec3 burning = lowLight * BurningPath(face.ray);
    float broken = Fade(0.02, 0.4, abs(face.rising) + 0.05 * faceChance.y);
    own += burning * (broken * 0.25 * smoothstep(32.0, 150.0, face.away));
    // All melts into the sky.
    vec3 horizon = Cooled(SkyLight(vec3(face.ray.x, 0.0, face.ray.z)), 0.8 * (1.0 - face.haze));
    horizon *= 1.0 - 0.6 * roughness * (1.0 - Square(Square(face.haze))); // a stormy sea stays dark
    ownLight.rgb = mix(own, horizon, face.haze);
    foamLight = vec4(mix(LightOfFoam(face, lively, burning), horizon, face.haze), Catching(face));
}
#endif
