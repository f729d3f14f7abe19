/*
 * Checks where new pieces land when a player keeps clicking the fence in the editor's list, and
 * that a passer-by doesn't get in the way. The constructor puts nina on the lawn, opens the editor
 * and lets three seconds pass, so each test starts with the editor open. Tests click through
 * Walker, read the pieces back from Estate.Pieces and compare their preview positions or their
 * place on the screen. They close the editor with End, and Dispose takes down the world.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using Orvex.ZUi;
using server::VexorServer.World;
using VeltEngine;

namespace Play.Tests.Homes;

/// <summary>What somebody sees on the lawn who sets up more and more there.</summary>
[Collection(nameof(RunningGame))]
public sealed class NewPieceTests : IDisposable
{
    static readonly Place lawn = new(471, 41, 404.5f, 0);

    readonly LocalWorld world = new();
    readonly Estate estate;
    readonly Walker walker;

    public NewPieceTests()
    {
        (estate, walker) = (new(world, "nina"), new(world));
        estate.Owner.Teleport(lawn);
        // The editor may only be opened once the client has caught up with the teleport, finished
        // switching scenes and stands idle.
        world.Until(() => MathF.Abs(Walker.Place.X - lawn.X) < 0.1f && !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
        estate.Begin();
        walker.Pass(3);
    }

    static Camera Eye => CameraManager.Instance.MainCamera!;

    public void Dispose() => world.Dispose();

    /// <param name="apart">seconds</param>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.6f)]    // while the eye is on its way to the one before
    [InlineData(2)]
    public void They_stand_in_a_row_and_the_last_one_between_the_screens(float apart)
    {
        const int count = 5;
        const float width = 2.05f, rest = 2;
        var before = Estate.Pieces;
        for (var i = 0; i < count; i++)
        {
            ClickFence();
            walker.Pass(apart);
        }
        // Gives the camera time to come to rest, since the screen position of the last piece is
        // measured next.
        walker.Pass(rest);
        // New pieces are those whose Uuid was not there before. Sorting by X makes row[^1] the far
        // end of the row, which is taken for the last one set up.
        var row = Estate.Pieces.Where(piece => before.All(old => old.Uuid != piece.Uuid)).Select(piece => piece.GetPreviewPosition()).OrderBy(place => place.X).ToArray();
        Assert.Equal(count, row.Length);
        // Five pieces give four neighbouring pairs, each 2.05 apart, so the row spans 8.2 from
        // first to last.
        Assert.All(row.Zip(row.Skip(1)), pair => Assert.Equal(width, pair.Second.X - pair.First.X, 0.01f));

        // The rectangle of comp_sight is the part of the view left clear, and its two corners are
        // turned into screen points to compare with the piece.
        var clear = Scripts.Eval<RectTransform>("return Z.UIMgr.open.home_editor.ui.comp_sight.Transform")!;
        var (least, most, at) = (CornerAt(clear.Rect.Min), CornerAt(clear.Rect.Max), Eye.WorldToScreen(row[^1]));
        Assert.True(at.X > least.X && at.X < most.X && at.Y > least.Y && at.Y < most.Y, $"{at} is not between {least} and {most}");
        Estate.Do("Undo");
        estate.End();

        Vector2 CornerAt(Vector2 corner) => RectUtility.WorldToScreen(clear.GetComponentInParent<Canvas>()!.Root.WorldCamera, clear.TransformPoint(corner));
    }

    [Fact]
    public void Where_something_stands_already_they_stand_beside_it()
    {
        const float width = 2.05f, benchWidth = 1.5f;
        var count = Estate.Pieces.Length;
        var place = PlaceOfNext();
        estate.House.Add(Estate.Bench, place.X, place.Y, place.Z);
        // PlaceOfNext waits for this number after its undo, so it has to include the bench before
        // the second call.
        count++;
        world.Until(() => Estate.Pieces.Length == count && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        var beside = PlaceOfNext();
        // Touching side by side, the centres lie half of each width apart: (2.05 + 1.5) / 2 =
        // 1.775.
        Assert.Equal((width + benchWidth) / 2, MathF.Abs(beside.X - place.X), 0.01f);
        Assert.Equal(place.Z, beside.Z, 0.01f);
        estate.End();

        // Sets up a fence, notes where its preview stands and takes it back, leaving the garden as
        // it was. A server Uuid of 0 marks the piece that is not saved yet.
        Vector3 PlaceOfNext()
        {
            ClickFence();
            world.Until(() => Estate.Chosen == 1);
            walker.Pass(0.1f);
            var next = Estate.Pieces.Single(piece => piece.GetServerUuid() == 0).GetPreviewPosition();
            Estate.Do("Undo");
            world.Until(() => Estate.Pieces.Length == count);
            return next;
        }
    }

    [Fact]
    public void Who_runs_past_lays_no_card_over_the_buttons()
    {
        // Bob has no client of his own: he is made by hand and his session shares nina's link.
        var other = new Player("bob", "bob", 80, estate.Owner.Scene) { Session = new("bob", null), IsInScene = true };
        other.Session.Attach(estate.Owner.Session!.Link!, 0);
        other.Teleport(lawn with { Z = lawn.Z + 3 });
        world.StepUntil(() => ZEntityMgr.Instance.GetEntity(other.Uuid)?.Model?.AnimComp is { IsLoadedCompleted: true });
        // Aims one unit above his feet, at the body.
        var at = Eye.WorldToScreen(ZEntityMgr.Instance.GetEntity(other.Uuid)!.GetAttrGoPosition() + Vector3.Up);
        foreach (var step in new[] { InputKind.MouseMove, InputKind.MouseDown, InputKind.MouseUp })
        {
            Input.Push(new(step, 0, 0, at.X, at.Y));
            walker.Pass(0.1f);
        }
        Assert.False(Scripts.Eval<bool>("return Z.UIMgr:IsActive('person')"));
        estate.End();
    }

    /// <summary>
    /// Looks the cell up by item id, so the order of the list doesn't matter.
    /// </summary>
    void ClickFence() => walker.Click(Scripts.Eval<ZButton>($"for _, cell in pairs(Z.UIMgr.open.home_editor.pieces.cells) do if cell.item and cell.item.Id == {Estate.Fence} then return cell.btn_piece end end")!);
}
