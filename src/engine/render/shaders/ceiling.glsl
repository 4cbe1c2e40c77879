// One heavy cover of clouds, lit from below its far edge, where rain falls before the horizon.
// include: placed ceiling_place
BETWEEN vec2 uv;
BETWEEN vec3 openLight;   // of the horizon
BETWEEN vec3 cloudLight;  // from all sides
BETWEEN vec4 caughtLight; // on what turns to the horizon; a: how much of that rain hides

#ifdef VERTEX
uniform float _CloudDarkness;
uniform float _Lightning;

void main() {
    vec3 ahead = vertexPosition;
    gl_Position = (worldToClip * vec4(ahead, 0.0)).xyww;
    float rise = vertexUv.y, low = Fade(0.0, 0.45, rise);
    float facing = dot(vec2(sin(vertexUv.x), cos(vertexUv.x)), clearing.xz), open = smoothstep(0.72, 1.0, facing);
    float lift = 0.04 * lowLight.a * open * open * Fade(0.1, 0.8, rise); // they arch over the gap
    uv = vec2((vertexUv.x - 2.0 * instanceRow0.x) / pictureWidth, clamp(HeightInPicture(rise - lift), 0.01, 0.99));
    openLight = SkyLight(ahead);
    openLight += vec3(0.5, 0.6, 0.4) * Brightest(lowLight.rgb) * (lowLight.a * pow(open, 12.0) * smoothstep(0.0, 0.07, rise));
    vec3 nightly = vec3(0.6, 0.95, 1.45);
    cloudLight = (skyLight.rgb * 1.7 + sunColour.rgb * 0.5) * mix(nightly, vec3(1.0), smoothstep(0.05, 0.3, skyLight.b));
    cloudLight *= mix(vec3(1.0), vec3(0.3, 0.36, 0.46), _CloudDarkness);
    cloudLight *= 1.0 - 0.55 * lowLight.a * smoothstep(0.05, 0.35, rise);
    cloudLight += vec3(1.1, 1.25, 1.7) * (0.6 * _Lightning);
    float near = Square(0.5 + 0.5 * facing);
    caughtLight = vec4(lowLight.rgb * lowLight.a * (0.08 + 0.7 * near * near) * (0.12 + 0.88 * low * low), 0.0);
    caughtLight.a = lowLight.a * (1.0 - 0.25 * open) * smoothstep(-0.05, 0.04, rise);
}
#else
uniform sampler2D picture;

void main() {
    vec4 form = texture(picture, uv);
    vec3 cloud = cloudLight * form.g * form.g * 1.6 + caughtLight.rgb * form.r * form.r;
    vec3 below = mix(openLight, cloudLight * 0.65, form.b * caughtLight.a);
    float opacity = clamp(zenith.w * 2.2 - 1.2 * form.g, 0.0, 1.0); // it comes in where it is thick
    shown = vec4(sqrt(mix(below, cloud, form.a)), opacity);
}
#endif
