flat in vec4 colour;
out vec4 seen;

#if defined(TEXTURED) || defined(GROUND)
uniform vec3 fog;
in float haze;
#endif
#ifdef TEXTURED
uniform sampler2D picture;
in vec2 pictureAt;
#endif
#ifdef GROUND
uniform sampler2D shadows;
uniform vec3 shade;
in vec2 shadowAt;
#endif

void main()
{
    seen = colour;
#ifdef TEXTURED
    seen *= texture(picture, pictureAt);
#endif
#ifdef GROUND
    seen.rgb *= 1.0 - shade * texture(shadows, shadowAt).r;
#endif
#if defined(TEXTURED) || defined(GROUND)
    seen.rgb = mix(seen.rgb, fog, haze);
#endif
}
