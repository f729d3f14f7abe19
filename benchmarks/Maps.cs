/*
 * Times an enlarged map that follows a changing zoom, with 500 marks to place again in every
 * frame. MakeMap puts the map together by hand and fills private fields through Lists.Set, as well
 * as the region data of the current scene. MakePeer lays as many images on an Avalonia canvas.
 * Both sides take their zoom from ZoomAt and their places from PlaceOf, but each counts its own
 * frames.
 */
using System.Reflection;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Threading;
using Orvex;
using Orvex.ZGame;
using Orvex.ZUi;
using VeltEngine;
using Canvas = VeltEngine.Canvas;

namespace Benchmarks;

static class Maps
{
    const int Marks = 500, Width = 1024, Height = 768, Frames = 50;

    /// <summary>A map with many marks that grows and shrinks; the peer moves as many images on a canvas.</summary>
    [Measure("map/zoom")]
    public static Result Zoom()
    {
        // Comes before MakeMap, which asks for the current scene's id, and lives until both sides
        // are timed.
        using var scene = new EntityScene();
        var (map, picture) = MakeMap();
        var (peer, images) = MakePeer();
        var (time, peerTime) = (0, 0);
        Step(ref time);
        // Marks are numbered from 1, so the last has the number 500 itself.
        var last = map.GetMapFlag((int)MapFlagTypeEnum.NotEntity, Marks)!;
        var place = last.UIPos;
        Step(ref time);
        // Between zoom 1.05 and 1.1 the mark must have moved, and its transform must have
        // followed. Otherwise the timing would cover a map that does nothing.
        global::Assert.True(place != default && last.UIPos != place && ((RectTransform)last.Transform).AnchoredPosition == last.UIPos, $"The last mark lies at {place} and {last.UIPos}.");
        return Result.Compare(() =>
        {
            for (var i = 0; i < Frames; i++)
                Step(ref time);
        }, () =>
        {
            for (var i = 0; i < Frames; i++)
            {
                var zoom = ZoomAt(++peerTime);
                (peer.Width, peer.Height) = (Width * zoom, Height * zoom);
                // The images count from 0 and the marks from 1, so the places are shifted by one;
                // the amount of work is the same.
                for (var mark = 0; mark < images.Length; mark++)
                {
                    Avalonia.Controls.Canvas.SetLeft(images[mark], PlaceOf(mark).X * zoom);
                    Avalonia.Controls.Canvas.SetTop(images[mark], PlaceOf(mark).Z * zoom);
                }
                Dispatcher.UIThread.RunJobs();
                AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            }
        }, Frames);

        void Step(ref int frame)
        {
            // The zoom is set first, Update then works with it, and the canvas is rebuilt last
            // from the places that result.
            map.LuaUpdateWhenSlide(ZoomAt(++frame));
            update.Invoke(map, null);
            Canvas.ForceUpdateCanvases();
        }
    }

    /// <summary>
    /// Update is private and no engine step runs here, so Step calls it by reflection.
    /// </summary>
    static readonly MethodInfo update = typeof(EnlargedMiniMap).GetMethod("Update", BindingFlags.Instance | BindingFlags.NonPublic)!;

    /// <summary>
    /// Grows by 0.05 a frame from 1.05 to 5.95 at frame 99, and falls back to 1 at frame 100.
    /// </summary>
    static float ZoomAt(int frame) => 1 + frame % 100 * 0.05f;

    /// <summary>
    /// Spreads the marks without chance, so every run is alike: mark 1 lies at (37, 53) and mark
    /// 500 at (68, 388). No two of the 500 share an x.
    /// </summary>
    static Vector3 PlaceOf(int mark) => new(mark * 37 % Width, 0, mark * 53 % Height);

    static (EnlargedMiniMap, RectTransform) MakeMap()
    {
        VeltEngine.Screen.SetResolution(Width, Height, false);
        var canvas = new Scenode("canvas", typeof(Canvas));
        var view = new Scenode("map", typeof(RectTransform));
        // Stays inactive until the picture and the region are set, since the map may need both
        // when it wakes.
        view.SetActive(false);
        view.Transform.SetParent(canvas.Transform, false);
        ((RectTransform)view.Transform).SizeDelta = new(Width, Height);
        var picture = new Scenode("picture", typeof(RectTransform), typeof(ZRawImage));
        picture.Transform.SetParent(view.Transform, false);
        picture.GetComponent<ZRawImage>()!.Texture = new Texture2D(Width, Height, TextureFormat.RGBA32, mips: false);
        var map = view.AddComponent<EnlargedMiniMap>();
        Lists.Set(map, "mapBgImg_", picture.GetComponent<ZRawImage>()!);
        var regions = (Dictionary<int, ZMapRegionData?>)typeof(MiniMapManager).GetField("regionDataDict_", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(MiniMapManager.Instance)!;
        // The region has the same size as the picture and as the range of PlaceOf, so every mark
        // falls inside it.
        regions[SceneMgr.Instance.SceneId] = new() { RegionSize = new(Width, Height), ImgViewRegion = Vector2.One };
        view.SetActive(true);
        for (var mark = 1; mark <= Marks; mark++)
        {
            var node = new Scenode("mark", typeof(RectTransform), typeof(ZImage), typeof(MapFlag));
            node.Transform.SetParent(picture.Transform, false);
            ((RectTransform)node.Transform).SizeDelta = new(32, 32);
            var flag = node.GetComponent<MapFlag>()!;
            Lists.Set(flag, "rootTrans_", node.Transform);
            map.AddMapFlag((int)MapFlagTypeEnum.NotEntity, mark, 0, PlaceOf(mark), flag, false);
        }
        return (map, (RectTransform)picture.Transform);
    }

    static (Avalonia.Controls.Canvas, Image[]) MakePeer()
    {
        Avalonia.AppBuilder.Configure<Avalonia.Application>().UseHeadless(new AvaloniaHeadlessPlatformOptions()).SetupWithoutStarting();
        var canvas = new Avalonia.Controls.Canvas { Width = Width, Height = Height };
        // The images get no place here; each timed frame sets it.
        var images = Enumerable.Range(0, Marks).Select(_ => new Image { Width = 32, Height = 32 }).ToArray();
        canvas.Children.AddRange(images);
        Lists.Open(canvas, Width, Height);
        return (canvas, images);
    }
}
