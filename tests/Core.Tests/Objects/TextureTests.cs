/*
 * Checks texture work from raw bytes up to finished screenshots: copying compressed blocks into an
 * atlas, colour conversion, counted picture ownership, and capture, resizing and saving. The first
 * two need no engine, the picture test runs headless, and the capture test needs a real graphics
 * context, so OnScreen gives it a thread with a hidden window. There a fake Pass stands for the
 * render pipeline, and the test alternates its Draw with EngineHost.Step to move captures along.
 */
using DAraz;
using Orvex.Utility;
using Orvex.Utility.Native;
using VeltEngine;

namespace Core.Tests;

[Collection("Engine")]   // there is one engine in the process
public sealed class TextureTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("pictures").FullName;

    public void Dispose()
    {
        // The pass is static and must not reach a later test.
        ZScreenCapture.Pass = null;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Compressed_levels_land_in_their_part_of_the_atlas()
    {
        const int size = 256, atlas = 1024;
        using var source = new NativeArray<byte>(size * size * 4 / 3 + 1, Allocator.Persistent);
        using var target = new NativeArray<byte>(atlas * atlas * 4 / 3 + 1, Allocator.Persistent);
        source.AsSpan().Fill(1);
        // Blocks of 4 x 4 pixels take 16 bytes, so an atlas row of blocks is 1024 / 4 * 16 = 4096
        // bytes. The top level starts at 512 / 4 * 4096 + 256 / 4 * 16 = 525312. The next begins
        // after 1048576 bytes with all measures halved: 1048576 + 64 * 2048 + 32 * 16 = 1180160.
        TextureEx.CombineBlocks(source.AsSpan(), target.AsSpan(), 256, 512, size, size, 4, 16, atlas);
        // First and last byte of the levels of 256, 128 and 4 pixels.
        Assert.Equal([525312, 1180160, 1397904], new[] { 525312, 1180160, 1397904 }.Where(at => target[at] == 1 && target[at - 1] == 0));
        // The picture is 64 blocks high and 64 * 16 = 1024 bytes wide, so this is its last byte
        // and the one after it.
        Assert.Equal((1, 0), (target[525312 + 63 * 4096 + 1023], target[525312 + 63 * 4096 + 1024]));
        // Seven levels are copied, from 256 pixels down to 4. Smaller ones do not fill a block and
        // are left out.
        Assert.Equal((65536 + 16384 + 4096 + 1024 + 256 + 64 + 16, 0), (target.AsSpan().Count((byte)1), target[0]));
        Assert.Throws<ArgumentOutOfRangeException>(() => TextureEx.CombineBlocks(source.AsSpan(), target.AsSpan(), 0, 2 * atlas, size, size, 4, 16, atlas));
    }

    [Fact]
    public void Colours_of_tables_are_converted()
    {
        // Tables hold saturation and value in percent, so a value of 200 gives a red of 2.
        Assert.Equal(new(2, 0, 0), ZShaderUtil.GetHSV2RGB(new(0, 100, 200)));
        Assert.Equal(new(0, 100, 100), ZShaderUtil.ConvertRgbToTableHsv(new(1, 0, 0)));
        // A colour brighter than 1 is scaled down and the fourth part holds the exponent: 0.749 *
        // 2^1.4169 is about 2. A colour that peaks at 1 stays as it is, with exponent 0.
        Assert.Equal(new(0.749f, 0.3745f, 0.1873f, 1.4169f), ZShaderUtil.SplitMountHDRColor(new(2, 1, 0.5f)), (a, b) => (a - b).Length < 1e-3f);
        Assert.Equal(new(1, 0.2f, 0, 0), ZShaderUtil.SplitMountHDRColor(new(1, 0.2f, 0)));
        Assert.Equal(ZShaderParam.CenterLineColor, ZShaderParam.SelectColor);
        // The array runs from alpha to red, the reverse of the usual order.
        Assert.Equal((ZShaderParam.LEyeColorA, ZShaderParam.LEyeColorR), (ZShaderParam.LEyeArrColor[0], ZShaderParam.LEyeArrColor[3]));
    }

    [Fact]
    public void A_picture_lives_as_long_as_it_has_users()
    {
        var path = Path.Combine(folder, "it.png");
        using (var _ = new Headless())
        {
            File.WriteAllBytes(path, ImageCodec.Png(new Texture2D(6, 4, TextureFormat.RGBA32, false)));
            var pictures = new NativeTextureManager();
            var first = pictures.Get(path, 4)!;
            // The second Get by path adds a user, so it takes two Removes to free the picture. Get
            // by id adds none, or the second Remove would not be enough.
            Assert.Same(first, pictures.Get(path, 4));
            Assert.Equal((6, 4, new FileInfo(path).Length), (first.Width, first.Height, first.Size));
            var (id, texture) = (first.Id, first.MainTexture!);
            pictures.Remove(id);
            Assert.Same(first, pictures.Get(id));
            pictures.Remove(id);
            Assert.Null(pictures.Get(id));
            // The texture is checked only after a step, when its destruction has taken effect.
            EngineHost.Step(0.1f);
            Assert.False(texture);

            File.WriteAllText(path, "no picture");
            // The path is known from before, but the freed picture must not be served again.
            // Unreadable and missing files both give null instead of an exception.
            Assert.Null(pictures.Get(path, 4));
            Assert.Null(pictures.Get(path + "none", 4));
            var drawn = new Texture2D(2, 2, TextureFormat.RGBA32, false);
            Assert.Equal(pictures.Get(drawn, 1)!.Id, pictures.Get(drawn, 2)!.Id);
        }
    }

    /// <summary>Copies each frame like the pipeline's own step; every target gets a colour of its own.</summary>
    sealed class Pass : IScreenCapturePass
    {
        public bool IsRuntimeActive { get; set; } = true;
        public RenderTexture? CaptureRT { get; set; }
        public int Drawn;

        public void Draw(Texture2D picture)
        {
            if (CaptureRT is null)
                return;
            Drawn++;
            // Red is 50 for the first target and 100 for the second, so a picture shows which draw
            // it came from.
            picture.GetPixels<Color32>().Fill(new((byte)(Drawn * 50), 0, 0, 255));
            picture.Apply();
            Graphics.Blit(picture, CaptureRT);
            // Emptying the property marks the target as served and leaves room for the next
            // capture's target.
            CaptureRT = null;
        }
    }

    [Fact]
    public void Captures_of_one_frame_each_get_their_own_picture() => OnScreen(() =>
    {
        var pass = new Pass();
        var pictures = NativeTextureManager.Instance;
        var frame = new Texture2D(4, 4, TextureFormat.RGBA32, false);
        var source = ZCancelSource.Rent();
        ZScreenCapture.Pass = pass;
        var first = ZScreenCapture.TakeScreenShotByAspect(64, 32, source.CreateToken(), 1);
        var part = ZScreenCapture.TakeScreenShotByAspect(64, 32, source.CreateToken(), 1, new Vector4(0.5f, 0.5f, 0.25f, 0.25f));
        // Token 0 stands for a request that is cancelled already.
        var cancelled = ZScreenCapture.TakeScreenShotByAspect(64, 32, 0, 1);
        for (var i = 0; i < 5; i++)
        {
            pass.Draw(frame);
            EngineHost.Step(0.1f);
        }
        var (a, b) = (pictures.Get(Result(first))!.MainTexture!, pictures.Get(Result(part))!.MainTexture!);
        // The first two parts of the vector scale the size: 64 * 0.5 by 32 * 0.5 is 32 by 16.
        Assert.Equal((64, 32, 32, 16), (a.Width, a.Height, b.Width, b.Height));
        Assert.Equal((50, 100), (a.GetPixels<Color32>()[70].R, b.GetPixels<Color32>()[70].R));
        Assert.Equal(VeltTaskStatus.Canceled, cancelled.Status);
        Assert.False(source.HasToken);

        // Nobody draws: no picture, and no target left behind.
        var undrawn = ZScreenCapture.TakeScreenShotByAspect(64, 32, source.CreateToken(), 1);
        EngineHost.Step(0.1f);
        EngineHost.Step(0.1f);
        // The result is 0 instead of an id, and the pass no longer holds a target to draw into.
        Assert.Equal((0, null), (Result(undrawn), pass.CaptureRT));

        var small = pictures.Get(ZScreenCapture.ResizeTextureSizeForAlbum(pictures.Get(a, 1)!.Id, 1, 16, 8))!.MainTexture!;
        Assert.Equal((16, 8, 50), (small.Width, small.Height, small.GetPixels<Color32>()[0].R));
        pass.IsRuntimeActive = false;
        // With the pass inactive the answer is there at once, without any step of the engine.
        Assert.Equal(0, Result(ZScreenCapture.TakeScreenShotByAspect(64, 32, source.CreateToken(), 1)));

        var path = Path.Combine(folder, "saved.png");
        FileEx.SaveTexture(a, path, false);
        // Saving also writes a small copy under the same path plus ".mip", an eighth as wide: 64 /
        // 8 = 8.
        Assert.Equal((64, 8), (FileEx.OpenTexture(1, 1, path)!.Width, FileEx.OpenTexture(1, 1, path + ".mip")!.Width));
    });

    static int Result(VeltTask<int> task) => task.GetAwaiter().GetResult();

    sealed class Headless : IDisposable
    {
        public Headless() => EngineHost.Start(new HostOptions { Headless = true });
        public void Dispose() => EngineHost.Stop();
    }

    /// <summary>A graphics context belongs to one thread.</summary>
    static void OnScreen(Action test)
    {
        // An exception that left the thread would end the whole process, so it is kept here and
        // thrown again, wrapped, on the test's own thread after the Join.
        Exception? failure = null;
        var thread = new Thread(() =>
        {
            EngineHost.Start(new HostOptions { Hidden = true, Title = "tests" });
            try
            {
                test();
            }
            catch (Exception e)
            {
                failure = e;
            }
            // Reached after a failed test as well, since the catch above swallows its exception
            // for now.
            EngineHost.Stop();
        });
        thread.Start();
        thread.Join();
        if (failure != null)
            throw new Exception("On the screen's thread", failure);
    }
}
