/*
 * Builds interface packages from XML, SVG and CSS sources and checks the objects created from them
 * or the errors reported. The constructor writes a palette, a style and package A with one icon,
 * and the tests add the component Sign or a further image. One test also writes scripts and texts,
 * because a screen that a script opens has to match files outside the "ui" area.
 */
using Engine;
using Xunit;

public sealed class InterfaceBuildTests : ContentFolder
{
    public InterfaceBuildTests() : base("ui")
    {
        // The class "gold" is used twice: as the color of the text style "title" and as the fill
        // of the path in the icon.
        Write("palette.css", ".gold { fill: #ff8000 }");
        Write("styles.xml", "<styles><text name=\"title\" color=\"gold\" font-size=\"40\"/></styles>");
        Write("A/package.xml", "<package id=\"a\" name=\"A\"/>");
        Write("A/icons/dot.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="8" height="8" data-slice="3"><path class="gold" d="M0 0H8V8H0Z"/></svg>
            """);
    }

    [Fact]
    public void Interface_packages_resolve_styles_colors_and_images()
    {
        // The text takes its color from the style, but its own font size of 30 wins over the 40
        // given there.
        Write("A/Sign.xml",
            "<component size=\"90 90\"><picture src=\"icons/dot\"/><text style=\"title\" font-size=\"30\" text=\"x\"/></component>");
        Build();
        using var game = new Game();
        UiPackage.Add(OpenBundle("ui_a"));
        var sign = (UiComponent)UiPackage.Create("A", "Sign")!;
        var (dot, title) = (((UiImage)sign.Children[0]).Sprite!, (UiText)sign.Children[1]);
        Assert.Equal((8f, 3f, 30f, Color.Parse("#ff8000")), (dot.Width, dot.Slices.Top, title.FontSize, title.Color));
        // Pixels are stored row by row with four bytes each, so this is the index of the first
        // byte of the sprite's corner at X, Y.
        var pixel = ((int)dot.Y * dot.Texture.Width + (int)dot.X) * 4;
        Assert.Equal([255, 128, 0, 255], dot.Texture.Pixels[pixel..(pixel + 4)]);
        // The pixel to the left of the sprite has the color of its edge. Without this border,
        // filtering the texture would blend the edge with whatever lies next to it.
        Assert.Equal([255, 128, 0, 255], dot.Texture.Pixels[(pixel - 4)..pixel]);
    }

    [Fact]
    public void Opened_screens_need_a_script_a_component_and_a_title()
    {
        // The component has a header but no matching title text, which is reported at the line of
        // the header.
        Write("A/Sign.xml", "<component>\n<text name=\"header\"/></component>");
        Write("../lua/Screens/Sign.lua", "function Turn()\n  Screens.Show \"Sign\"\n  Screens.Show \"Sing\"\nend\nreturn { open = Turn }");
        // Both languages lack "title.Sign", yet the count of three errors below allows a single
        // report of it.
        foreach (var language in (string[])["en", "zh_cn"])
            Write($"../lua/Text/screens_{language}.lua", "return { [\"title.Map\"] = \"\" }");
        var errors = ErrorsOfBuild().Split('\n');
        Assert.Equal(3, errors.Length);
        Assert.Contains("content/lua/Screens/Sign.lua(1): a screen needs a function \"Open\"", errors);
        Assert.Contains("content/ui/A/Sign.xml(2): there is no text \"title.Sign\"", errors);
        Assert.Contains(errors, error => error.StartsWith("content/lua/Screens/Sign.lua(3): there is no screen \"Sing\""));
    }

    [Fact]
    public void Oversized_images_are_reported_with_their_file()
    {
        // With a height of 1, the width is what exceeds the limit.
        Write("A/banner.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="2100" height="1"><rect width="2100" height="1"/></svg>""");
        Assert.StartsWith("content/ui/A/banner.svg(1): the image is wider than", ErrorsOfBuild());
    }

    [Theory]
    [InlineData("<component>\n<text font-size=\"24px\"/></component>", "(2): \"font-size\" must be a number, not \"24px\"")]
    [InlineData("<component>\n<text alpha=\"true\"/></component>", "(2): \"alpha\" must be a number, not \"true\"")]
    [InlineData("<component>\n<text visible=\"no\"/></component>", "(2): \"visible\" must be \"true\" or \"false\", not \"no\"")]
    [InlineData("<component><transition name=\"t\">\n<step alpha=\"none to 1\"/></transition></component>",
        "(2): \"alpha\" must be a number, not \"none\"")]
    [InlineData("<component><text name=\"a\"/>\n<group><text name=\"a\"/></group></component>",
        "(2): there are two objects called \"a\" here")]
    [InlineData("<component>\n<text style=\"none\"/></component>", "(2): there is no style \"none\"")]
    [InlineData("<component>\n<picture src=\"none\"/></component>", "(2): there is no item ui://A/none")]
    [InlineData("<component>\n<button src=\"ui://B/none\"/></component>", "(2): there is no item ui://B/none")]
    [InlineData("<component>\n<component src=\"Sign\"/></component>", "(2): ui://A/Sign contains itself")]
    [InlineData("<component>\n<loader icon=\"Sign\"/></component>", "(2): ui://A/Sign contains itself")]
    [InlineData("<component>\n<list name=\"rows\"/></component>", "(2): a list needs an \"item\"")]
    [InlineData("<component>\n\n<picture colour=\"red\"/></component>", "(3): there is no attribute called \"colour\"")]
    [InlineData("<component>\n<text size=\"10\" left=\"many\"/></component>", "(2): left=\"many\" should be a number")]
    [InlineData("<component>\n<picture wrap=\"true\"/></component>", "(2): a picture has no attribute \"wrap\"")]
    [InlineData("<component>\n<text state.up.alpha=\"1\"/></component>", "(2): there is no controller state")]
    [InlineData("<component>\n<text></component>", "(2): The 'text' start tag")]
    [InlineData("<component><transition name=\"t\">\n<step child=\"a\" x=\"1\"/></transition></component>",
        "(1): transition t: there is no child a")]
    public void Invalid_screens_are_reported_with_their_line(string source, string error)
    {
        Write("A/Sign.xml", source);
        Assert.StartsWith("content/ui/A/Sign.xml" + error, ErrorsOfBuild());
    }
}
