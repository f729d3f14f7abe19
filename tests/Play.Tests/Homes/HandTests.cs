using Orvex.ZGame;
using Orvex.ZGame.Home;
using VeltEngine;

namespace Play.Tests.Homes;

[Collection(nameof(RunningGame))]
public sealed class HandTests : IDisposable
{
    /// <summary>What one looks at who begins to furnish.</summary>
    static readonly Vector3 middle = new(471, 41, 407);

    readonly LocalWorld world = new();
    readonly Walker walker;

    public HandTests() => walker = new(world);

    static Camera Eye => CameraManager.Instance.MainCamera!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_click_chooses_a_piece_and_a_drag_carries_it()
    {
        var estate = new Estate(world, "nina");
        var uuid = Stand(estate, Estate.Bench, middle);
        estate.Begin();
        walker.Pass(3);
        Choose(middle + new Vector3(0, 0.4f, 0));

        var (at, view) = (Eye.WorldToScreen(middle + new Vector3(0, 0.4f, 0)), Eye.Transform.EulerAngles);
        Point(at.X, at.Y);
        Press();
        // Slowly at first.
        for (var way = 1; way <= 150; way += way < 20 ? 1 : 13)
            Point(at.X + way, at.Y);
        Assert.True(ZEntityMgr.Instance.PlayerEnt!.GetIsDraggingHouseItem());
        Assert.InRange((Eye.Transform.EulerAngles - view).Length, 0, 0.01f);
        Release();
        world.Until(() => !ZEntityMgr.Instance.PlayerEnt!.GetIsDraggingHouseItem());
        walker.Pass(0.1f);
        Estate.Do("Save");
        world.Until(() => MathF.Abs(estate.House.Pieces[uuid].Position.X - middle.X * 1000) + MathF.Abs(estate.House.Pieces[uuid].Position.Z - middle.Z * 1000) > 300);
        Assert.InRange(estate.House.Pieces[uuid].Position.Y, 40_990, 41_010);
        estate.End();
    }

    /// <summary>The eye stands before it, and looks through it.</summary>
    [Fact]
    public void A_hidden_wall_holds_nothing_up()
    {
        const int table = 505;
        var place = new Vector3(100, 10, 98);
        var estate = new Estate(world, "nina", Estate.Rooms);
        var uuid = Stand(estate, table, place);
        estate.Begin();
        walker.Pass(3);
        Choose(place);
        // Beside it a drag turns the view, here down to the height of the wall.
        Point(200, 200);
        Press();
        for (var i = 1; Eye.Transform.EulerAngles.X > 12; i++)
            Point(200, 200 + 5 * i);
        Release();
        walker.Pass(1);
        Assert.True(Eye.Transform.Position.Z < 96 && Eye.Transform.Position.Y < 12.6f, $"{Eye.Transform.Position}");

        var at = Eye.WorldToScreen(place);
        Point(at.X, at.Y);
        Press();
        for (var way = 1; way <= 40; way++)
            Point(at.X + way, at.Y);
        // It stays below the pointer.
        var now = Eye.WorldToScreen(Estate.Pieces.Single(piece => piece.Uuid == uuid).Model!.ModelGoComp!.Position);
        Assert.InRange((new Vector2(now.X, now.Y) - new Vector2(at.X + 40, at.Y)).Length, 0, 1);
        Release();
        walker.Pass(0.1f);
        Estate.Do("Undo");
        estate.End();
    }

    long Stand(Estate estate, int kind, Vector3 place)
    {
        var uuid = estate.House.Add(kind, place.X, place.Y, place.Z).Uuid;
        world.Until(() => Estate.Pieces.Any(piece => piece.Uuid == uuid && piece.Model is { Loaded: true }));
        return uuid;
    }

    void Choose(Vector3 place)
    {
        var at = Eye.WorldToScreen(place);
        Point(at.X, at.Y);
        Press();
        Release();
        world.Until(() => Estate.Chosen == 1);
        // The eye turns to it.
        walker.Pass(2);
    }

    void Point(float x, float y) => Push(new(InputKind.MouseMove, 0, 0, x, y));
    void Press() => Push(new(InputKind.MouseDown, 0, 0, 0, 0));
    void Release() => Push(new(InputKind.MouseUp, 0, 0, 0, 0));

    void Push(InputEvent what)
    {
        Input.Push(what);
        walker.Pass(0.02f);
    }
}
