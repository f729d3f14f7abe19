using Orvex.ZGame;
using Orvex.ZGame.Home;
using VeltEngine;

namespace Play.Tests.Homes;

[Collection(nameof(RunningGame))]
public sealed class HandTests
{
    /// <summary>What one looks at who begins to furnish.</summary>
    static readonly Vector3 middle = new(471, 41, 407);

    [Fact]
    public void A_click_chooses_a_piece_and_a_drag_carries_it()
    {
        using var world = new LocalWorld();
        var (estate, walker) = (new Estate(world, "nina"), new Walker(world));
        var uuid = estate.House.Add(Estate.Bench, middle.X, middle.Y, middle.Z).Uuid;
        world.Until(() => Estate.Pieces.Any(piece => piece.Uuid == uuid && piece.Model is { Loaded: true }));
        estate.Begin();
        walker.Pass(3);
        var at = CameraManager.Instance.MainCamera!.WorldToScreen(middle + new Vector3(0, 0.4f, 0));
        Point(at.X, at.Y);
        Press();
        Release();
        world.Until(() => Estate.Chosen == 1);
        // The eye turns to it.
        walker.Pass(2);

        at = CameraManager.Instance.MainCamera!.WorldToScreen(middle + new Vector3(0, 0.4f, 0));
        Point(at.X, at.Y);
        Press();
        for (var i = 1; i <= 10; i++)
            Point(at.X + 15 * i, at.Y);
        Assert.True(ZEntityMgr.Instance.PlayerEnt!.GetIsDraggingHouseItem());
        Release();
        world.Until(() => !ZEntityMgr.Instance.PlayerEnt!.GetIsDraggingHouseItem());
        walker.Pass(0.1f);
        Estate.Do("Save");
        world.Until(() => MathF.Abs(estate.House.Pieces[uuid].Position.X - middle.X * 1000) + MathF.Abs(estate.House.Pieces[uuid].Position.Z - middle.Z * 1000) > 300);
        Assert.InRange(estate.House.Pieces[uuid].Position.Y, 40_990, 41_010);
        estate.End();

        void Point(float x, float y) => Push(new(InputKind.MouseMove, 0, 0, x, y));
        void Press() => Push(new(InputKind.MouseDown, 0, 0, 0, 0));
        void Release() => Push(new(InputKind.MouseUp, 0, 0, 0, 0));

        void Push(InputEvent what)
        {
            Input.Push(what);
            walker.Pass(0.02f);
        }
    }
}
