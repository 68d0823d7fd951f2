out vec4 seen;

uniform sampler2D picture;
uniform sampler2D table;
uniform float blend;

// The table is a row of squares, one per step of blue; the colour is interpolated between two of them.
void main()
{
    vec3 own = texelFetch(picture, ivec2(gl_FragCoord.xy), 0).rgb;
    vec2 size = vec2(textureSize(table, 0));
    vec3 place = own * (size.y - 1.0);
    vec2 inSquare = place.rg + 0.5;
    vec3 below = textureLod(table, (inSquare + vec2(floor(place.b) * size.y, 0.0)) / size, 0.0).rgb;
    vec3 above = textureLod(table, (inSquare + vec2(ceil(place.b) * size.y, 0.0)) / size, 0.0).rgb;
    seen = vec4(mix(own, mix(below, above, fract(place.b)), blend), 1.0);
}
