using Engine;
using SkiaSharp;

namespace ContentBuilder;

/// <summary>Videos: "videos/opening.video" becomes "other/videos/opening.avi"; see <see cref="VideoStoryboard"/>.</summary>
internal sealed class VideoImporter : IImporter
{
    private const int JpegQuality = 82;

    /// <summary>Videos may show the game's pictures.</summary>
    public IReadOnlyList<string> Folders => ["videos", "pictures"];

    public IEnumerable<BuildProduct> PlanProducts(IReadOnlyList<SourceFile> files) =>
        files.Where(f => f.Extension == ".video").Select(f => Plan(f, files));

    private static BuildProduct Plan(SourceFile file, IReadOnlyList<SourceFile> files)
    {
        var board = file.ReadData().Read<VideoStoryboard>();
        var drawings = Array.ConvertAll(board.Layers, layer => Named(layer.Picture));
        var sound = Named(board.Sound);
        return new BuildProduct($"other/videos/{file.Name}.avi", [file, sound, .. drawings], () => Make(board, drawings, sound));

        SourceFile Named(string path) =>
            files.FirstOrDefault(f => $"/{f.Path}" == path) ?? throw new DataFormatException(file.Place, 1, $"there is no file \"{path}\"");
    }

    private static byte[] Make(VideoStoryboard board, SourceFile[] drawings, SourceFile soundSource)
    {
        var (images, sound) = (Array.ConvertAll(drawings, ImageOf), SoundFile.Read(SoundReader.Make(soundSource, [])));
        var frames = ParallelEnumerable.Range(0, (int)(board.Seconds * board.FramesPerSecond)).AsOrdered()
            .Select(frame => Draw(board, images, (float)frame / board.FramesPerSecond))
            .ToArray();
        Array.ForEach(images, image => image.Dispose());
        // A video lasts as long as its sound, whose echo would hold the last picture.
        var heard = new AudioClip([.. sound.Samples.Take((int)(board.Seconds * sound.Rate) * sound.Channels)], sound.Channels, sound.Rate);
        return AviWriter.Write(new VideoClip((int)board.Size.X, (int)board.Size.Y, board.FramesPerSecond, frames, heard));
    }

    private static SKImage ImageOf(SourceFile drawing)
    {
        using var pixels = SvgImage.Read(drawing, drawing.Name, palette: "").Pixels;
        return SKImage.FromBitmap(pixels);
    }

    private static ArraySegment<byte> Draw(VideoStoryboard board, SKImage[] images, float time)
    {
        using var frame = new SKBitmap((int)board.Size.X, (int)board.Size.Y);
        using var canvas = new SKCanvas(frame);
        using var paint = new SKPaint();
        canvas.Clear(SKColors.Black);
        foreach (var (layer, image) in board.Layers.Zip(images))
        {
            var (middle, scale, alpha) = layer.At(time);
            var (centre, width, height) = (board.Size / 2f + middle, image.Width * scale, image.Height * scale);
            paint.ColorF = new SKColorF(1f, 1f, 1f, alpha);
            var area = SKRect.Create(centre.X - width / 2f, centre.Y - height / 2f, width, height);
            canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest), paint);
        }
        using var jpeg = frame.Encode(SKEncodedImageFormat.Jpeg, JpegQuality);
        return jpeg.ToArray();
    }
}
