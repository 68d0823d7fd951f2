flat in float opacity;
out vec4 seen;

void main()
{
    seen = vec4(opacity);
}
