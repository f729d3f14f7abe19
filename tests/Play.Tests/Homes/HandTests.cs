/*
 * Plays the home editor as a person would, with pushed mouse, finger and key events, and compares
 * what the client shows with what the server's house holds. A test makes an Estate, usually puts
 * pieces into the house on the server's side, opens the editor with Begin, lets the view settle
 * with Pass(3), acts, and closes with End. Targets are given as places in the world and turned
 * into screen points by the main camera, so a point holds only as long as the view does. Client
 * pieces come from Estate.Pieces, server records from estate.House.Pieces, whose positions are
 * whole thousandths. As both sides answer later, steps wait with world.Until before they check.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using Orvex.ZUi;
using VeltEngine;

namespace Play.Tests.Homes;

/// <summary>
/// Tests of one xUnit collection don't run side by side. That matters here because the camera, the
/// input, the editor and the client's pieces are reached through statics, which two tests at once
/// would share.
/// </summary>
[Collection(nameof(RunningGame))]
public sealed class HandTests : IDisposable
{
    /// <summary>On the lawn, a little before who stands there.</summary>
    static readonly Vector3 middle = new(471, 41, 407);

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, each row of a theory included,
    /// so no pieces or players are carried over from one world to the next.
    /// </summary>
    readonly LocalWorld world = new();
    readonly Walker walker;

    /// <summary>
    /// Set in the constructor because a field initializer can't read another instance field.
    /// </summary>
    public HandTests() => walker = new(world);

    /// <summary>
    /// Asked for anew at each use. Screen points worked out from it go stale as soon as the view
    /// turns or moves, so project again after a wait in which that may happen.
    /// </summary>
    static Camera Eye => CameraManager.Instance.MainCamera!;

    public void Dispose() => world.Dispose();

    [Fact]
    public void A_click_chooses_a_piece_and_a_drag_carries_it()
    {
        var estate = new Estate(world, "nina");
        // 2.5 before the bench with heading 0, which looks along +Z, so the bench lies straight
        // ahead when the editor opens.
        GoTo(estate, middle.X, middle.Z - 2.5f, 0);
        var uuid = Stand(estate, Estate.Bench, middle);
        estate.Begin();
        walker.Pass(3);
        Choose(middle + new Vector3(0, 0.4f, 0));

        // Both are taken before the press: the drag is measured from this point, and the view must
        // still have these angles afterwards.
        var (at, view) = (Eye.WorldToScreen(middle + new Vector3(0, 0.4f, 0)), Eye.Transform.EulerAngles);
        Point(at.X, at.Y);
        Press();
        // Slowly at first.
        for (var way = 1; way <= 150; way += way < 20 ? 1 : 13)
            Point(at.X + way, at.Y);
        Assert.True(ZEntityMgr.Instance.PlayerEnt!.GetIsDraggingHouseItem());
        // A drag that starts beside the pieces turns the view, so angles that stay the same show
        // that the piece took this one.
        Assert.InRange((Eye.Transform.EulerAngles - view).Length, 0, 0.01f);
        Release();
        world.Until(() => !ZEntityMgr.Instance.PlayerEnt!.GetIsDraggingHouseItem());
        walker.Pass(0.1f);
        Estate.Do("Save");
        // The server counts in thousandths, so 300 means that the shifts along X and Z together
        // exceed 0.3. Until this holds, the record read below could still be the old one.
        world.Until(() => MathF.Abs(estate.House.Pieces[uuid].Position.X - middle.X * 1000) + MathF.Abs(estate.House.Pieces[uuid].Position.Z - middle.Z * 1000) > 300);
        // On the ground there, which falls that way.
        Assert.InRange(Estate.AboveGround(estate.House.Pieces[uuid]), -0.01f, 0.01f);
        estate.End();
    }

    [Fact]
    public void Several_pieces_are_chosen_with_a_box_and_follow_the_ground()
    {
        var estate = new Estate(world, "nina");
        GoTo(estate, middle.X, middle.Z - 2.5f, 0);
        long[] pieces = [Stand(estate, Estate.Bench, middle), Stand(estate, Estate.BirdHouse, middle + new Vector3(-2, 0, 1))];
        estate.Begin();
        walker.Pass(3);
        // Both places go in as they stand now. Surround returns only once two pieces are chosen,
        // so the drag below has both in hand.
        Surround(middle, middle + new Vector3(-2, 0, 1));
        var before = Heights();
        Drag(Eye.WorldToScreen(middle), Eye.WorldToScreen(middle + new Vector3(3, 0, 3)));
        Click("right");
        Click("save");
        // middle.X is 471, so this waits for more than 472000 in the server's record. The drag
        // aims 3 further along X, which leaves room for where the turn puts the bench.
        world.Until(() => estate.House.Pieces[pieces[0]].Position.X > (middle.X + 1) * 1000);
        walker.Pass(0.5f);
        // Zip pairs the heights by position: First is the height now, Second the one before. The
        // ground differs from place to place, so it is the height above it that has to stay within
        // 0.01.
        Assert.All(Heights().Zip(before), height => Assert.Equal(height.Second, height.First, 0.01f));
        // Boxes them once more at the places where they are shown now, which succeeds only if both
        // can still be hit there.
        Surround(PlaceOf(pieces[0]), PlaceOf(pieces[1]));
        estate.End();

        // Reads the server's records in the order of the array, so that two calls can be compared
        // piece by piece.
        float[] Heights() => [.. pieces.Select(uuid => Estate.AboveGround(estate.House.Pieces[uuid]))];
    }

    [Fact]
    public void A_box_is_seen_while_it_is_drawn_and_can_be_given_up()
    {
        const int chair = 506;
        var place = new Vector3(98, 10, 100);
        // Pixels on the screen, not a distance in the room: half the width and half the height of
        // the box.
        var edge = new Vector3(60, 40, 0);
        var estate = new Estate(world, "nina", Estate.Rooms);
        Stand(estate, chair, place);
        estate.Begin();
        walker.Pass(3);
        var at = Eye.WorldToScreen(place);
        Click("box");
        // Carry doesn't release, so the box is still being drawn while its frame is measured. It
        // runs from the upper right to the lower left, against the usual way, and the frame must
        // still have its lowest corner at the end of the drag.
        Carry(at + edge, at - edge);
        var frame = Scripts.Eval<ZImage>("return Z.UIMgr.open.home_editor.ui.img_frame")!;
        var (rect, eye) = (frame.RectTransform, frame.GetComponentInParent<Canvas>()!.Root.WorldCamera);
        // The frame's own coordinates go to the canvas's world and from there to the screen
        // through the camera of the root canvas, since the main camera doesn't draw it.
        var corner = RectUtility.WorldToScreen(eye, rect.TransformPoint(rect.Rect.Min));
        // The line has a glow.
        Assert.InRange((corner - new Vector2(at.X - edge.X, at.Y - edge.Y)).Length, 0, 15);
        // Escape comes while the button is still down. The release after it must not finish the
        // box, so the number of chosen pieces stays 0.
        walker.Tap(KeyCode.Escape);
        Release();
        Assert.Equal(0, Estate.Chosen);

        // Where nothing stands one may try again.
        Click("box");
        // From 120 by 80 to 180 by 120 pixels off the chair, so the box catches nothing. The next
        // drag follows without another click on the button and has to draw a box again.
        Drag(at + 2 * edge, at + 3 * edge);
        Assert.Equal(0, Estate.Chosen);
        Drag(at - edge, at + edge);
        Assert.Equal(1, Estate.Chosen);
        // One click turns the box on and the next turns it off, after which a plain click must
        // choose a single piece again.
        Click("box");
        Click("box");
        Choose(place);
        estate.End();
    }

    [Fact]
    public void Fingers_choose_pieces_and_press_buttons()
    {
        var place = new Vector3(98, 10, 100);
        var estate = new Estate(world, "nina", Estate.Rooms);
        var uuid = Stand(estate, 505, place);
        estate.Begin();
        walker.Pass(3);
        // The second round shows that saving left nothing behind that keeps a finger from choosing
        // the same table again.
        for (var i = 0; i < 2; i++)
        {
            Tap(Eye.WorldToScreen(place + new Vector3(0, 0.7f, 0)));
            walker.Pass(2);
            Assert.Equal(uuid, Chosen?.Uuid);
            Tap(Engine.Tests.UiDriver.MiddleOf(Scripts.Eval<ZButton>("return Z.UIMgr.open.home_editor.ui.btn_save")!));
            walker.Pass(2);
            Assert.Null(Chosen);
        }
        estate.End();

        // The system tells of each finger twice: as itself, and as a mouse.
        void Tap(Vector3 at)
        {
            // Input.Push lets no time pass, while the Push of this class does. So each mouse event
            // is already waiting when the finger event of the same touch comes, and the game meets
            // both together. If both counted, one touch would act twice.
            Input.Push(new(InputKind.MouseMove, 0, 0, at.X, at.Y));
            Input.Push(new(InputKind.MouseDown, 0, 0, at.X, at.Y));
            Push(new(InputKind.FingerDown, 0, 0, at.X, at.Y));
            Input.Push(new(InputKind.MouseUp, 0, 0, at.X, at.Y));
            Push(new(InputKind.FingerUp, 0, 0, at.X, at.Y));
        }
    }

    [Fact]
    public void The_last_finger_draws_the_box()
    {
        var (place, other) = (new Vector3(98, 10, 100), new Vector3(102, 10, 100));
        var estate = new Estate(world, "nina", Estate.Rooms);
        // The other chair is put there first and gets the first finger. Only the box of the second
        // finger, drawn round place, may count.
        Stand(estate, 506, other);
        var uuid = Stand(estate, 506, place);
        estate.Begin();
        walker.Pass(3);
        Click("box");
        var (first, last, edge) = (Eye.WorldToScreen(other), Eye.WorldToScreen(place), new Vector3(40, 40, 0));
        // The fingers overlap: the second comes down while the first is still drawing, and the
        // first is lifted before it. That lift must choose nothing, and the box closes only when
        // finger 2 goes up.
        Touch(InputKind.FingerDown, 1, first - edge);
        Touch(InputKind.FingerMove, 1, first);
        Touch(InputKind.FingerDown, 2, last - edge);
        Touch(InputKind.FingerMove, 2, last);
        Touch(InputKind.FingerMove, 1, first + edge);
        Touch(InputKind.FingerUp, 1, first + edge);
        Touch(InputKind.FingerMove, 2, last + edge);
        Assert.Equal(0, Estate.Chosen);
        Touch(InputKind.FingerUp, 2, last + edge);
        // Chosen throws when two pieces are being edited, so this also shows that the chair in the
        // first finger's box was left alone.
        Assert.Equal(uuid, Chosen?.Uuid);
        estate.End();

        // The third value of an event is the finger. It tells the two touches apart, so a finger's
        // events must carry the same number from down to up.
        void Touch(InputKind what, int finger, Vector3 at) => Push(new(what, 0, finger, at.X, at.Y));
    }

    /// <summary>And where a new piece can stay.</summary>
    [Theory]
    [InlineData(476, 409, 330, 330)]
    [InlineData(465.5f, 424, 180, 180)]   // before the door
    [InlineData(465.5f, 424, 0, 45)]      // at the end of the garden, with the roof behind him
    public void Who_begins_to_furnish_sees_what_lies_before_him(float x, float z, float heading, float seen)
    {
        var estate = new Estate(world, "nina");
        GoTo(estate, x, z, heading);
        estate.Begin();
        var eye = Eye.Transform;
        // Thirty rounds of 0.1 watch the eye while it travels to its place, not just at the end.
        // It must not stray more than 10 from the player at any of these looks.
        for (var i = 0; i < 30; i++)
        {
            Assert.InRange((eye.Position - Walker.Place).Length, 0, 10);
            walker.Pass(0.1f);
        }
        var sight = CameraManager.Instance.GetCameraLookAtTrans()!.Position;
        // DeltaAngle takes the short way round the circle, so 359.5 and 0.5 are 1 apart and not
        // 359. In the third row the player heads for 0 but the eye has to look toward 45.
        Assert.InRange(MathF.Abs(Mathf.DeltaAngle(eye.EulerAngles.Y, seen)), 0, 1);
        // The dot product with the direction of sight gives how far ahead of the player the
        // looked-at point lies, whatever its offset to the side: between 2 and 3.
        Assert.InRange(Vector3.Dot(sight - Walker.Place, Quaternion.Euler(0, seen, 0) * Vector3.Forward), 2, 3);
        // Nothing keeps the eye from where it belongs.
        Assert.InRange((sight - eye.Position).Length, 7.5f, 8.5f);

        var count = estate.House.Pieces.Count;
        // Puts a bench into the hand by its table row, without a click in the list. The editor
        // picks the place itself, and the save below goes through only if the server takes the
        // piece there.
        Scripts.Run($"Z.UIMgr.open.home_editor:Place(require('utility.table_manager').HousingItemsMgr:GetRow({Estate.Bench}))");
        world.Until(() => Chosen is { Model.Loaded: true });
        walker.Pass(0.1f);
        Click("save");
        world.Until(() => estate.House.Pieces.Count > count);
        estate.End();
    }

    [Fact]
    public void A_click_over_the_mattress_reaches_what_stands_behind_the_bed()
    {
        const int bed = 504, stool = 507;
        var (place, behind) = (new Vector3(100, 10, 100), new Vector3(100, 10, 101.2f));
        var estate = new Estate(world, "nina", Estate.Rooms);
        var (near, far) = (Stand(estate, bed, place, 90), Stand(estate, stool, behind));
        estate.Begin();
        walker.Pass(3);
        // Stool and bed take turns, so each click has to change what is chosen. Otherwise a click
        // that did nothing could pass, as Choose is content with any single chosen piece.
        foreach (var (at, expected) in new[] { (behind + new Vector3(0, 0.42f, 0), far), (place + new Vector3(0.4f, 0.54f, 0), near), (behind + new Vector3(0, 0.42f, 0), far), (place + new Vector3(-1, 1, 0), near) })
        {
            Choose(at);
            Assert.Equal(expected, Chosen?.Uuid);
        }
        estate.End();
    }

    [Fact]
    public void A_click_on_the_stovepipe_takes_the_stove_and_one_beside_it_does_not()
    {
        const int stove = 512;
        var (place, pipe) = (new Vector3(100, 10, 101), new Vector3(0.2f, 2, -0.25f));
        var estate = new Estate(world, "nina", Estate.Rooms);
        Stand(estate, stove, place);
        estate.Begin();
        walker.Pass(3);
        // The with expression binds tighter than the plus, so only the offset is mirrored: (0.2,
        // 2, -0.25) becomes (-0.2, 2, -0.25). This point is 0.4 beside the pipe and above the
        // stove.
        var beside = Eye.WorldToScreen(place + pipe with { X = -pipe.X });
        // Clicks by hand, since Choose would wait for a chosen piece that must not come here.
        Point(beside.X, beside.Y);
        Press();
        Release();
        walker.Pass(0.1f);
        Assert.Equal(0, Estate.Chosen);
        Choose(place + pipe);
        estate.End();
    }

    [Fact]
    public void The_eye_follows_a_click_to_the_edge_when_the_hand_rests()
    {
        // Two waits on either side of the moment when the eye sets out after a click: after 0.3 it
        // still rests, after 0.6 it is on its way. Both depend on the editor's own delay.
        const float hasty = 0.3f, patient = 0.6f;
        var (edge, midst, top) = (new Vector3(96, 10, 98.4f), new Vector3(101, 10, 99), new Vector3(0, 0.74f, 0));
        var estate = new Estate(world, "nina", Estate.Rooms);
        var (first, second) = (Stand(estate, 505, edge), Stand(estate, 505, midst));
        estate.Begin();
        walker.Pass(3);
        var (from, to, eye) = (Eye.WorldToScreen(edge + top), Eye.WorldToScreen(midst + top), Eye.Transform.Position);
        // The table at the edge would draw the eye along, but the next click comes too soon for
        // that, and the table in the middle of the view needs no turn. So after a further wait of
        // 1 the eye is where it began.
        Tap(from);
        Assert.Equal(first, Chosen?.Uuid);
        Tap(to);
        Assert.Equal(second, Chosen?.Uuid);
        walker.Pass(1);
        AssertStill();

        // A drag comes first.
        Tap(from);
        // Pressed before the eye sets out and held through a wait of 1. The eye must rest both
        // while the piece is held and after it is let go.
        Carry(from, from + new Vector3(50, 0, 0));
        walker.Pass(1);
        Release();
        walker.Pass(1);
        AssertStill();

        // Or it begins on the way.
        Tap(to);
        // The drag has shifted the table, so its place is read again.
        Tap(Eye.WorldToScreen(PlaceOf(first) + top));
        // Together with the 0.3 in Tap this makes 0.6 since the click, enough for the eye to have
        // set out but not to have finished.
        walker.Pass(patient - hasty);
        Assert.InRange((Eye.Transform.Position - eye).Length, 0.1f, 2);
        // The eye has moved, so the old screen point no longer lies on the table. Without a new
        // one the drag could start beside it and turn the view.
        from = Eye.WorldToScreen(PlaceOf(first) + top);
        Carry(from, from + new Vector3(50, 0, 0));
        eye = Eye.Transform.Position;
        walker.Pass(1);
        Assert.InRange((Eye.Transform.Position - eye).Length, 0, 0.1f);
        Release();
        estate.End();

        void AssertStill() => Assert.InRange((Eye.Transform.Position - eye).Length, 0, 0.01f);

        // Unlike Choose it waits only 0.3 and not 2, so that the eye has no time to follow between
        // two clicks.
        void Tap(Vector3 at)
        {
            Point(at.X, at.Y);
            Press();
            Release();
            walker.Pass(hasty);
        }
    }

    [Fact]
    public void A_click_counts_however_slow_the_game_is()
    {
        var place = new Vector3(98, 10, 101);
        var estate = new Estate(world, "nina", Estate.Rooms);
        Stand(estate, 505, place);
        estate.Begin();
        walker.Pass(3);
        // Set only after the editor has opened and settled. A frame is now 15 times the 0.02 that
        // Push lets pass after an event, so press and release can lie a long frame apart and must
        // still count as a click, not as a drag.
        world.Frame = 0.3f;
        Choose(place + new Vector3(0, 0.74f, 0));
        estate.End();
    }

    [Fact]
    public void What_was_removed_stands_there_again()
    {
        const int table = 505, chair = 506, lamp = 511, partition = 520, walls = 102, sage = 532;
        var (place, beside, there, wall) = (new Vector3(99, 10, 100), new Vector3(0.4f, 0.74f, 0.2f), new Vector3(102, 10, 101), new Vector3(97, 10, 102));
        var estate = new Estate(world, "nina", Estate.Rooms);
        // The arguments are worked out before the call, so the partition already stands when
        // Decorate is given its uuid. The material, like the lamp's state below, is something that
        // a removal and its undoing could lose.
        estate.House.Decorate(estate.Owner, new() { MaterialInfos = { [walls] = new() { MaterialId = sage } } }, Stand(estate, partition, wall));
        var light = estate.House.Pieces[Stand(estate, lamp, place + beside)];
        // Server and client both have a namespace Zproto. The alias says that the server's type is
        // meant; a plain Zproto is the client's.
        light.LamplightInfo = new() { State = server::Zproto.EHomelandLamplightState.HomelandLamplightStateOff };
        estate.House.Tell(light);
        Stand(estate, table, place);
        // Taken from the server before the editor opens, as the measure for what the undoing has
        // to bring back.
        var kept = Looks();
        estate.Begin();
        walker.Pass(3);
        Assert.False(CanUndo);
        Choose(wall + new Vector3(0, 1, 0));
        Click("remove");
        world.Until(() => estate.House.Pieces.Count == 2);
        // Chooses the table at the side away from the lamp. The lamp stands on it and goes with
        // it, so this one removal takes the count from 2 to 0.
        Choose(place + new Vector3(-0.4f, 0.74f, 0));
        // Before the door, where it couldn't be kept.
        estate.Drag(new(100, 10, 97.4f));
        Click("remove");
        world.Until(() => estate.House.Pieces.Count == 0 && Estate.Pieces.Length == 0);
        // One that was never kept.
        estate.Place(chair, there);
        Click("remove");
        // The server never had this chair and its count is 0 already, so only the client's pieces
        // can tell when it is gone.
        world.Until(() => Estate.Pieces.Length == 0);

        // The latest removal is undone first. The chair comes back and is now kept on the server
        // too, although it wasn't before.
        Click("undo");
        world.Until(() => estate.House.Pieces.Count == 1 && Estate.Pieces is [{ Model.Loaded: true }]);
        // What is changed and not kept comes before the other removals.
        Choose(there + new Vector3(0, 0.45f, 0));
        estate.Drag(there + new Vector3(1, 0, 0));
        Click("undo");
        walker.Pass(0.1f);
        Assert.InRange((Estate.Pieces.Single().GetPreviewPosition() - there).Length, 0, 0.01f);
        // With the chair back in its place, the next step is the removal of table and lamp
        // together: 1 piece becomes 3. The step after that brings the partition and makes it 4.
        Click("undo");
        world.Until(() => estate.House.Pieces.Count == 3);
        Click("undo");
        world.Until(() => estate.House.Pieces.Count == 4 && Estate.Pieces.Length == 4 && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        // The chair is left out because it wasn't there when kept was read. The table must be back
        // at its first place, not before the door where it was when it was removed.
        Assert.Equal(kept, Looks().Where(piece => !piece.StartsWith($"{chair} ")));
        Assert.False(CanUndo);

        // Removes table and lamp, 4 to 2, and leaves without undoing. What can be undone must not
        // outlast the end of the editing.
        Choose(place + new Vector3(0, 0.74f, 0));
        Click("remove");
        world.Until(() => estate.House.Pieces.Count == 2);
        estate.End();
        estate.Begin();
        Assert.False(CanUndo);
        estate.End();

        // Leaves out the uuid, so a piece that comes back under another one still compares as
        // equal, and sorts the lines, so their order in the house doesn't matter.
        string[] Looks() => [.. estate.House.Pieces.Values.Select(piece => $"{piece.ItemId} {piece.Position} {piece.Quaternion} {piece.MaterialInfo} {piece.LamplightInfo}").Order()];
    }

    [Fact]
    public void What_was_just_kept_is_chosen_by_a_click_within_one_frame()
    {
        const int table = 505;
        var place = new Vector3(98, 10, 100);
        var estate = new Estate(world, "nina", Estate.Rooms);
        estate.Begin();
        walker.Pass(3);
        estate.Place(table, place);
        Estate.Do("Save");
        // The server's uuid is 0 until the piece is kept. Waiting for it makes sure that the click
        // falls on the kept piece and not on the one in the hand.
        world.Until(() => Estate.Pieces is [{ Model.Loaded: true } piece] && piece.GetServerUuid() != 0);
        var at = Eye.WorldToScreen(place + new Vector3(0, 0.7f, 0));
        Point(at.X, at.Y);
        // Pushed straight to Input, with no time passing, so that press and release reach the game
        // together. Press would let 0.02 go by between them.
        Input.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
        Release();
        walker.Pass(0.1f);
        Assert.Equal(Estate.Pieces.Single(), Chosen);
        estate.End();
    }

    [Fact]
    public void A_group_stays_in_its_rooms_and_copies_stand_beside_it()
    {
        const int table = 505, chair = 506;
        // Heights are kept rounded down.
        var (place, beside) = (new Vector3(98, 9.999f, 100), new Vector3(1.2f, 0, 0));
        var estate = new Estate(world, "nina", Estate.Rooms);
        Stand(estate, table, place);
        Stand(estate, chair, place + beside);
        estate.Begin();
        walker.Pass(3);
        Surround(place, place + beside);
        // Into the corner.
        Drag(Eye.WorldToScreen(place), Eye.WorldToScreen(new(104, 10, 103.8f)));
        AssertInside();
        // One click turns by 15 degrees, so six make a quarter turn. The check after each one
        // covers the slanted positions too, in which the group takes up more room than at its
        // start or end.
        for (var i = 0; i < 6; i++)
        {
            Click("right");
            AssertInside();
        }
        Click("copy");
        world.Until(() => Estate.Pieces.Length == 4 && Estate.Chosen == 2 && Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        AssertInside();
        // Copies have no server uuid yet, so true holds the two copies and false the two
        // originals. This has to be read before the save, which gives the copies theirs.
        var bodies = Estate.Pieces.ToLookup(piece => piece.GetServerUuid() == 0, BodyOf);
        Assert.All(bodies[true], copy => Assert.All(bodies[false], original => Assert.True(Apart(copy, original), $"{copy} {original}")));
        Click("save");
        world.Until(() => estate.House.Pieces.Count == 4 && Estate.Pieces.Length == 4);

        // The floor doesn't hide what is looked at.
        Choose(Estate.Pieces.First(piece => piece.BaseId == table).GetPreviewPosition() + new Vector3(0, 0.74f, 0));
        // The floor lies at 10, so an eye between 11 and 20 is above it and looks down on the
        // table.
        Assert.InRange(Eye.Transform.Position.Y, 11, 20);
        estate.End();

        // The walls' inner faces bound a room of 9.84 by 7.84 round (100, 100). The shown bodies
        // are tested, not the pieces' origins, which could be inside while an edge sticks through
        // a wall.
        static void AssertInside() => Assert.All(Estate.Pieces.Select(BodyOf), body =>
            Assert.True(body.Min.X > 95.08f && body.Max.X < 104.92f && body.Min.Z > 96.08f && body.Max.Z < 103.92f, $"{body.Min} {body.Max}"));

        // Two boxes are apart when there is a gap along X or along Z; one is enough. An overlap of
        // less than 0.1 still counts as apart: if one begins at 101 and the other ends at 101.05,
        // the gap is -0.05, which passes.
        static bool Apart(Bounds one, Bounds other) =>
            MathF.Max(one.Min.X - other.Max.X, other.Min.X - one.Max.X) > -0.1f || MathF.Max(one.Min.Z - other.Max.Z, other.Min.Z - one.Max.Z) > -0.1f;
    }

    [Theory]
    [InlineData(KeyCode.N)]
    [InlineData(KeyCode.Escape)]
    public void Who_ends_in_the_midst_of_a_drag_leaves_the_piece_where_it_was(KeyCode end)
    {
        const int table = 505, lamp = 511;
        var (place, beside) = (new Vector3(99, 10, 100), new Vector3(0.4f, 0.74f, 0.2f));
        var estate = new Estate(world, "nina", Estate.Rooms);
        var (bearer, borne) = (Stand(estate, table, place), Stand(estate, lamp, place + beside));
        estate.Begin();
        walker.Pass(3);
        Choose(place + beside + new Vector3(0, 0.2f, 0));
        // Carries the lamp to the other side of the table and holds it there: from 0.4 to -0.4
        // along X and from 0.2 to 0 along Z, about 0.82. That is why the next check asks for 0.5
        // to 1.
        Carry(Eye.WorldToScreen(place + beside + new Vector3(0, 0.2f, 0)), Eye.WorldToScreen(place + new Vector3(-0.4f, 0.94f, 0)));
        Assert.InRange((PlaceOf(borne) - place - beside).Length, 0.5f, 1);
        walker.Tap(end);
        // Estate.Chosen is -1 once the editor has closed, as against 0 for an open editor with
        // nothing chosen.
        world.Until(() => Estate.Chosen == -1 && Walker.State == Zproto.EActorState.ActorStateDefault);
        // The button comes up only after the editing is over, and must not set the lamp down where
        // it was held.
        Release();
        Assert.InRange((PlaceOf(borne) - place - beside).Length, 0, 0.01f);

        // It still goes with its table.
        estate.Begin();
        walker.Pass(3);
        Choose(place + new Vector3(-0.4f, 0.74f, 0));
        Click("right");
        // One click turns the table by 15 degrees, and the lamp's offset has to turn with it. If
        // ending the drag had cut the lamp from the table, it would have stayed behind.
        Assert.InRange((PlaceOf(borne) - PlaceOf(bearer) - Quaternion.Euler(0, 15, 0) * beside).Length, 0, 0.01f);
        Estate.Do("Undo");
        estate.End();
    }

    /// <summary>Another resident takes away what is dragged.</summary>
    [Fact]
    public void What_stood_on_it_stays_in_the_hand()
    {
        const int table = 505, lamp = 511;
        var place = new Vector3(99, 10, 100);
        var estate = new Estate(world, "nina", Estate.Rooms);
        var (bearer, borne) = (Stand(estate, table, place), Stand(estate, lamp, place + new Vector3(0.4f, 0.74f, 0.2f)));
        estate.Begin();
        walker.Pass(3);
        Choose(place + new Vector3(-0.4f, 0.74f, 0));
        Carry(Eye.WorldToScreen(place + new Vector3(-0.4f, 0.74f, 0)), Eye.WorldToScreen(place));
        // Goes straight to the server's house, past the editor, so to the client it comes as a
        // change made elsewhere, in the midst of its own drag.
        estate.House.Do(estate.Owner, new() { OpType = server::Zproto.StructureOpType.Delete, Structure = new() { Uuid = bearer } });
        world.Until(() => Estate.Pieces.Length == 1);
        var to = new Vector3(101, 10, 101);
        // The lamp alone is now in the hand. It has to follow the pointer to the floor, land there
        // on release, and be accepted by the server.
        Point(Eye.WorldToScreen(to).X, Eye.WorldToScreen(to).Y);
        Release();
        Click("save");
        world.Until(() => (Estate.PlaceOf(estate.House.Pieces[borne]) - to).Length < 0.1f);
        estate.End();
    }

    /// <summary>Another resident takes away one of two that are dragged.</summary>
    [Fact]
    public void What_stands_on_the_other_one_stays_there()
    {
        const int table = 505, chair = 506, lamp = 511;
        var (place, beside) = (new Vector3(99, 10, 100), new Vector3(0.4f, 0.74f, 0.2f));
        var estate = new Estate(world, "nina", Estate.Rooms);
        var (bearer, borne, other) = (Stand(estate, table, place), Stand(estate, lamp, place + beside), Stand(estate, chair, place + new Vector3(2, 0, 0)));
        estate.Begin();
        walker.Pass(3);
        // Does without the box: the choice is made both in the service and in the editor's script,
        // so that the two agree before the drag begins.
        Estate.Service.SelectEntities([bearer, other]);
        Scripts.Run($"Z.UIMgr.open.home_editor:Choose({{ {bearer}, {other} }})");
        var (from, to) = (Eye.WorldToScreen(place + new Vector3(-0.4f, 0.74f, 0)), Eye.WorldToScreen(place + new Vector3(-0.4f, 0.74f, 1)));
        Carry(from, to);
        Assert.InRange((PlaceOf(bearer) - place).Length, 0.5f, 1.5f);
        estate.House.Do(estate.Owner, new() { OpType = server::Zproto.StructureOpType.Delete, Structure = new() { Uuid = other } });
        world.Until(() => Estate.Pieces.Length == 2);
        // Leads the pointer back to where the drag began, so that the table should be at its old
        // place again. The lamp's offset from it shows that it went back along with the table
        // after the chair was gone.
        Point(from.X, from.Y);
        Release();
        walker.Pass(0.1f);
        Assert.InRange((PlaceOf(bearer) - place).Length, 0, 0.1f);
        Assert.InRange((PlaceOf(borne) - PlaceOf(bearer) - beside).Length, 0, 0.01f);
        Estate.Do("Undo");
        estate.End();
    }

    /// <summary>Another resident moves what is chosen here.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]    // and it was moved here, too
    public void What_is_not_kept_stands_where_the_server_has_it(bool isMoved)
    {
        const int table = 505;
        var (place, there) = (new Vector3(98, 10, 100), new Vector3(101, 10, 102));
        var estate = new Estate(world, "nina", Estate.Rooms);
        var uuid = Stand(estate, table, place);
        estate.Begin();
        walker.Pass(3);
        Choose(place + new Vector3(0, 0.7f, 0));
        if (isMoved)
            estate.Drag(place + new Vector3(0, 0, 2));
        // A copy, so that the house's own record stays as it is until the update goes through Do.
        // Places are turned into thousandths: 101 becomes 101000.
        var moved = estate.House.Pieces[uuid].Clone();
        (moved.Position.X, moved.Position.Z) = ((int)(there.X * 1000), (int)(there.Z * 1000));
        estate.House.Do(estate.Owner, new() { OpType = server::Zproto.StructureOpType.Update, Structure = moved });
        walker.Pass(0.5f);
        // An untouched piece follows the server at once, even while it is chosen. One that was
        // moved here stays where the hand put it until the change is undone or kept.
        Assert.InRange((PlaceOf(uuid) - (isMoved ? place + new Vector3(0, 0, 2) : there)).Length, 0, 0.02f);
        if (isMoved)
            Estate.Do("Undo");
        estate.End();
        Assert.InRange((PlaceOf(uuid) - there).Length, 0, 0.02f);
        Assert.InRange((Estate.PlaceOf(estate.House.Pieces[uuid]) - there).Length, 0, 0.02f);
    }

    /// <summary>Another resident has turned the table that is chosen here.</summary>
    [Fact]
    public void A_turn_goes_on_from_where_the_table_stands_now_and_its_lamp_goes_with_it()
    {
        const int table = 505, lamp = 511;
        var (place, beside, there, turned) = (new Vector3(98, 10, 100), new Vector3(0.4f, 0.74f, 0.2f), new Vector3(101, 10, 101), Quaternion.Euler(0, 90, 0));
        var estate = new Estate(world, "nina", Estate.Rooms);
        var (bearer, borne) = (Stand(estate, table, place), Stand(estate, lamp, place + beside));
        estate.Begin();
        walker.Pass(3);
        Choose(place + new Vector3(-0.4f, 0.74f, 0));
        Move(bearer, there);
        // The server is given table and lamp one by one, so the lamp's new place is worked out
        // here: its offset (0.4, 0.74, 0.2) turned by 90 degrees is (0.2, 0.74, -0.4), which puts
        // it at (101.2, 10.74, 100.6).
        Move(borne, there + turned * beside);
        world.Until(() => (PlaceOf(bearer) - there).Length < 0.01f);
        Click("right");
        Click("save");
        // 90 degrees from the other resident and 15 from this click make 105. The entry has to end
        // with the Y of that quaternion, the sine of 52.5 degrees, rounded to 0.793. A turn from
        // the old angle would give 15 degrees instead.
        world.Until(() => estate.Kept.Any(piece => piece.EndsWith($" {MathF.Round(Quaternion.Euler(0, 105, 0).Y, 3)}")));
        Assert.InRange((Estate.PlaceOf(estate.House.Pieces[bearer]) - there).Length, 0, 0.01f);
        Assert.InRange((Estate.PlaceOf(estate.House.Pieces[borne]) - there - Quaternion.Euler(0, 105, 0) * beside).Length, 0, 0.01f);
        estate.End();

        void Move(long uuid, Vector3 to)
        {
            var moved = estate.House.Pieces[uuid].Clone();
            (moved.Position, moved.Quaternion) = (new() { X = (int)(to.X * 1000), Y = (int)(to.Y * 1000), Z = (int)(to.Z * 1000) }, new() { Y = turned.Y, W = turned.W });
            estate.House.Do(estate.Owner, new() { OpType = server::Zproto.StructureOpType.Update, Structure = moved });
        }
    }

    [Fact]
    public void Rooms_are_furnished_with_the_pointer_alone()
    {
        const int table = 505, shelf = 509, lamp = 511, picture = 514;
        var estate = new Estate(world, "nina", Estate.Rooms);
        estate.Begin();
        walker.Pass(3);
        Bring(table, new(97, 10, 101), new(97, 10, 101));
        Click("save");
        // At its edge, but with its whole foot on it.
        Bring(lamp, new(97.72f, 10.74f, 101.1f), new(97.63f, 10.74f, 101.1f));
        // A picture is led by its middle, and its origin lies 0.34 lower: a pointer at 11.6 gives
        // 11.26, and at 11.5, further down, 11.16.
        Bring(picture, new(100.3f, 11.6f, 103.88f), new(100.3f, 11.26f, 103.88f));
        // Too high, and then as high as it can be.
        Bring(shelf, new(96, 12.5f, 103.88f), new(96, 12.14f, 103.88f));
        // The other way round, and into the corner.
        Bring(picture, new(104.88f, 11.5f, 103.8f), new(104.88f, 11.16f, 103.43f), 270);
        Click("done");
        // Only the table was saved with the button. That five pieces are on the server shows that
        // the others were kept as well by the time the editor closed.
        world.Until(() => estate.House.Pieces.Count == 5 && Estate.Chosen == -1);
        var kept = estate.Kept;

        // What hangs comes down again beside its wall, and stands.
        estate.Begin();
        walker.Pass(3);
        Choose(new(100.3f, 11.6f, 103.88f));
        // On a wall the wall sets the direction, so the buttons for turning are off. They have to
        // come on as soon as the picture stands on the floor.
        Assert.False(CanTurn);
        Drag(Eye.WorldToScreen(new(100.3f, 11.6f, 103.88f)), Eye.WorldToScreen(new(100, 10, 101.5f)));
        Assert.True(CanTurn);
        Assert.InRange((Chosen!.GetPreviewPosition() - new Vector3(100, 10, 101.5f)).Length, 0, 0.03f);
        Estate.Do("Undo");
        estate.End();
        Assert.Equal(kept, estate.Kept);

        // Whoever comes to see it finds it so.
        world.SignOut();
        _ = new Estate(world, "bob", Estate.Rooms);
        world.Until(() => Estate.Pieces.All(piece => piece.Model is { Loaded: true }));
        // Looks at the drawn model, not at the server's record, since it is the visitor's view
        // that counts here.
        Assert.Contains(Estate.Pieces, piece => piece.BaseId == picture && (piece.Model!.ModelGoComp!.Position - new Vector3(100.3f, 11.26f, 103.88f)).Length < 0.03f
            && Quaternion.Angle(piece.Model.ModelGoComp.Rotation, Quaternion.Euler(0, 180, 0)) < 1);

        void Bring(int kind, Vector3 to, Vector3 expected, float yaw = 180)
        {
            // Looks through the cells of the open list for the one with this item and clicks its
            // button, which puts a new piece into the hand.
            walker.Click(Scripts.Eval<ZButton>($"for _, cell in pairs(Z.UIMgr.open.home_editor.pieces.cells) do if cell.item and cell.item.Id == {kind} then return cell.btn_piece end end")!);
            world.Until(() => Estate.Chosen == 1 && Chosen is { Model.Loaded: true });
            walker.Pass(0.1f);
            // Taken after the short wait, once the model is loaded, since the middle comes from
            // the bounds of what is drawn.
            var body = Eye.WorldToScreen(BodyOf(Chosen!).Center);
            // What stands is led by its foot, wherever one holds it.
            Drag(body, Eye.WorldToScreen(to) + (kind is picture or shelf ? Vector3.Zero : body - Eye.WorldToScreen(Chosen!.GetPreviewPosition())));
            Assert.InRange((Chosen!.GetPreviewPosition() - expected).Length, 0, 0.03f);
            Assert.InRange(Quaternion.Angle(Chosen!.GetPreviewRotation(), Quaternion.Euler(0, yaw, 0)), 0, 1);
        }
    }

    [Fact]
    public void What_stands_on_a_piece_goes_with_it()
    {
        const int table = 505, lamp = 511;
        var (place, beside) = (new Vector3(99, 10, 100), new Vector3(0.4f, 0.74f, 0.2f));
        var estate = new Estate(world, "nina", Estate.Rooms);
        var (bearer, borne) = (Stand(estate, table, place), Stand(estate, lamp, place + beside));
        var kept = estate.Kept;
        estate.Begin();
        walker.Pass(3);
        Choose(place + new Vector3(-0.4f, 0.74f, 0));
        // The way is 1 along X and 1 along Z, about 1.41, and so between 1 and 2.
        Drag(Eye.WorldToScreen(place + new Vector3(-0.4f, 0.74f, 0)), Eye.WorldToScreen(place + new Vector3(0.6f, 0.74f, 1)));
        Assert.InRange((Piece(bearer).GetPreviewPosition() - place).Length, 1, 2);
        Assert.InRange((Way() - beside).Length, 0, 0.01f);
        // Into the corner, where it has to give way as it turns.
        Drag(Eye.WorldToScreen(Piece(bearer).GetPreviewPosition()), Eye.WorldToScreen(new(104, 10, 103.8f)));
        // Six clicks of 15 degrees make the 90 by which the lamp's offset must have turned.
        for (var i = 0; i < 6; i++)
            Click("right");
        // Dragged to 103.8, but near the wall the table can't keep that place. It has to give way
        // into the room without losing its lamp.
        Assert.InRange(Piece(bearer).GetPreviewPosition().Z, 102, 103.2f);
        Assert.InRange((Way() - Quaternion.Euler(0, 90, 0) * beside).Length, 0, 0.01f);
        // A single undo takes back both drags and the six turns, for table and lamp alike. None of
        // it was saved, so the server's records must be the same as before.
        Estate.Do("Undo");
        walker.Pass(0.1f);
        Assert.InRange((Piece(borne).GetPreviewPosition() - place - beside).Length, 0, 0.01f);
        Assert.Equal(kept, estate.Kept);

        Choose(place + new Vector3(-0.4f, 0.74f, 0));
        Drag(Eye.WorldToScreen(place + new Vector3(-0.4f, 0.74f, 0)), Eye.WorldToScreen(place + new Vector3(0.6f, 0.74f, 0)));
        Estate.Do("Save");
        // In thousandths again: the table should go from 99 to about 100 and the lamp from 99.4 to
        // about 100.4, so each limit lies well beyond its starting place.
        world.Until(() => estate.House.Pieces[borne].Position.X > 99_900 && estate.House.Pieces[bearer].Position.X > 99_500);
        // Alone again.
        Choose(Piece(borne).GetPreviewPosition() + new Vector3(0, 0.2f, 0));
        Assert.Equal(borne, Chosen!.Uuid);
        Estate.Do("Undo");
        Choose(Piece(bearer).GetPreviewPosition() + new Vector3(-0.4f, 0.74f, 0));
        Estate.Do("Remove");
        world.Until(() => estate.House.Pieces.Count == 0);
        estate.End();

        Vector3 Way() => Piece(borne).GetPreviewPosition() - Piece(bearer).GetPreviewPosition();
    }

    [Fact]
    public void A_lamp_stands_on_a_shelf_and_goes_with_it_round_the_corner()
    {
        const int shelf = 509, lamp = 511;
        // The two offsets are in the shelf's own directions: onIt is where the lamp stands on the
        // board, books a spot at which the shelf itself can be hit. Each has to be multiplied by
        // the shelf's turn before it is added to a place.
        var (place, floor, onIt, books) = (new Vector3(97, 11.2f, 103.88f), new Vector3(97, 10, 103.6f), new Vector3(0, 0.235f, 0.12f), new Vector3(0.3f, 0.4f, 0.12f));
        var (before, after) = (Quaternion.Euler(0, 180, 0), Quaternion.Euler(0, 90, 0));
        var estate = new Estate(world, "nina", Estate.Rooms);
        var bearer = Stand(estate, shelf, place, 180);
        var borne = Stand(estate, lamp, new(101, 10, 101));
        estate.Begin();
        walker.Pass(3);
        Choose(new(101, 10.2f, 101));
        // On the floor below it, and at the wall a little below its board.
        Drag(Eye.WorldToScreen(PlaceOf(borne)), Eye.WorldToScreen(floor));
        Assert.InRange((PlaceOf(borne) - floor).Length, 0, 0.05f);
        // With this off, the same drag toward the board must leave the lamp at the height of the
        // floor. It is turned on again before the lamp is meant to settle on the shelf.
        Estate.Service.SetAdsorbSurfaceType(EAdsorbSurfaceType.Disable);
        Drag(Eye.WorldToScreen(PlaceOf(borne)), Eye.WorldToScreen(place + before * onIt));
        Assert.Equal(floor.Y, PlaceOf(borne).Y, 0.01f);
        Estate.Service.SetAdsorbSurfaceType(EAdsorbSurfaceType.Enable);
        Drag(Eye.WorldToScreen(PlaceOf(borne)), Eye.WorldToScreen(place));
        AssertOnIt(before);
        Click("save");

        Choose(place + before * books);
        Assert.Equal(bearer, Chosen?.Uuid);
        // Leads the shelf to the wall at the left, where it has to face +X. The lamp must come
        // round with it: its 0.12 in front of the wall is now along X and no longer along Z.
        Drag(Eye.WorldToScreen(place + before * books), Eye.WorldToScreen(new(95.12f, 11.4f, 102)));
        AssertOnIt(after);
        Click("save");
        world.Until(() => Estate.PlaceOf(estate.House.Pieces[bearer]).X < 95.2f);
        Assert.InRange((Estate.PlaceOf(estate.House.Pieces[borne]) - Estate.PlaceOf(estate.House.Pieces[bearer]) - after * onIt).Length, 0, 0.05f);

        // The lamp alone can still be taken.
        Choose(PlaceOf(borne) + new Vector3(0, 0.2f, 0));
        Assert.Equal(borne, Chosen?.Uuid);
        estate.End();

        void AssertOnIt(Quaternion turn)
        {
            Assert.InRange(Quaternion.Angle(Piece(bearer).GetPreviewRotation(), turn), 0, 1);
            Assert.InRange((PlaceOf(borne) - PlaceOf(bearer) - turn * onIt).Length, 0, 0.05f);
        }
    }

    [Fact]
    public void A_partition_takes_its_shelf_along_and_that_its_lamp()
    {
        const int shelf = 509, lamp = 511, partition = 520;
        // A spot on the partition below the shelf, so that the click meets the partition itself.
        var (place, free) = (new Vector3(98, 10, 101), new Vector3(0, 0.5f, -0.1f));
        var estate = new Estate(world, "nina", Estate.Rooms);
        // The lamp has stood there longer than the shelf.
        long[] all = [Stand(estate, lamp, place + new Vector3(0, 1.435f, -0.24f)), Stand(estate, shelf, place + new Vector3(0, 1.2f, -0.12f), 180), Stand(estate, partition, place, 180)];
        Vector3[] before = [.. all.Select(PlaceOf)];
        var kept = estate.Kept;
        estate.Begin();
        walker.Pass(3);
        Choose(place + free);
        Assert.Equal(all[2], Chosen?.Uuid);
        Drag(Eye.WorldToScreen(place + free), Eye.WorldToScreen(place + free + new Vector3(1.5f, 0, 0)));
        var way = PlaceOf(all[2]) - place;
        Assert.InRange(way.Length, 1, 2);
        // Each of the three must have gone the same way as the partition, which means that the
        // lamp is carried along through the shelf.
        Assert.All(all.Select(PlaceOf).Zip(before), pose => Assert.InRange((pose.First - pose.Second - way).Length, 0, 0.01f));
        Click("remove");
        world.Until(() => estate.House.Pieces.Count == 0);
        // One undo has to bring back the three that one removal took, each at the place the server
        // had for it before.
        Click("undo");
        world.Until(() => estate.House.Pieces.Count == 3);
        Assert.Equal(kept, estate.Kept);
        estate.End();
    }

    /// <summary>
    /// Single throws when the client has no piece with this uuid, or more than one, so a test stops
    /// here and doesn't go on with the wrong piece.
    /// </summary>
    static HouseItemEnt Piece(long uuid) => Estate.Pieces.Single(piece => piece.Uuid == uuid);

    /// <summary>As it is seen.</summary>
    static Vector3 PlaceOf(long uuid) => Piece(uuid).Model!.ModelGoComp!.Position;

    /// <summary>
    /// The bounds lie along the world's axes, so for a slanted piece the box is larger than the
    /// piece. It needs a loaded model.
    /// </summary>
    static Bounds BodyOf(HouseItemEnt piece) => ((ModelGoComp)piece.Model!.ModelGoComp!).UGo!.GetComponentInChildren<Renderer>()!.Bounds;

    /// <summary>
    /// Null when nothing is being edited, but throws when several pieces are. For a group use the
    /// number in Estate.Chosen.
    /// </summary>
    static HouseItemEnt? Chosen => Estate.Pieces.SingleOrDefault(piece => piece.GetEntityState() == Orvex.ZGame.Home.EEntityState.Editing);

    /// <summary>
    /// Reads the button of the open editor, so it can be asked only between Begin and End.
    /// </summary>
    static bool CanUndo => Scripts.Eval<bool>("return Z.UIMgr.open.home_editor.ui.btn_undo.Interactable");

    static bool CanTurn => Scripts.Eval<bool>("return Z.UIMgr.open.home_editor.ui.btn_left.Interactable");

    void Drag(Vector3 from, Vector3 to)
    {
        Carry(from, to);
        Release();
        walker.Pass(0.1f);
    }

    /// <summary>In many steps, as a hand does it.</summary>
    void Carry(Vector3 from, Vector3 to)
    {
        // The last step, 30 of 30, lands exactly on the goal; a way of 60 pixels goes in steps of
        // 2. The button stays down, so the caller has to release it, or use Drag.
        const int steps = 30;
        Point(from.X, from.Y);
        Press();
        for (var i = 1; i <= steps; i++)
            Point(from.X + (to.X - from.X) * i / steps, from.Y + (to.Y - from.Y) * i / steps);
    }

    /// <summary>Draws a box round what stands at both places.</summary>
    void Surround(Vector3 one, Vector3 other)
    {
        const int edge = 40;
        Click("box");
        var (from, to) = (Eye.WorldToScreen(one), Eye.WorldToScreen(other));
        // Min and Max make a proper box whichever place lies further left or lower. The 40 pixels
        // on each side take in pieces that reach beyond their projected places.
        Drag(Vector3.Min(from, to) - Vector3.One * edge, Vector3.Max(from, to) + Vector3.One * edge);
        // Waits for exactly two, so a third piece inside the box would keep this from being met.
        world.Until(() => Estate.Chosen == 2);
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
        // Beside it a drag turns the view, here down until the wall is before it.
        Point(200, 200);
        Press();
        // Moves the pointer up by 5 pixels at a time until the view slopes down by no more than 12
        // degrees. The number of steps follows from the view and not from a fixed count.
        for (var i = 1; Eye.Transform.EulerAngles.X > 12; i++)
            Point(200, 200 + 5 * i);
        Release();
        walker.Pass(1);
        // The room's inner face on this side is at about 96, so an eye at a smaller Z has the wall
        // between itself and the table.
        Assert.True(Eye.Transform.Position.Z < 96 && Eye.Transform.Position.Y < 13, $"{Eye.Transform.Position}");

        var at = Eye.WorldToScreen(place);
        Point(at.X, at.Y);
        Press();
        for (var way = 1; way <= 40; way++)
            Point(at.X + way, at.Y);
        // It stays below the pointer.
        var now = Eye.WorldToScreen(Estate.Pieces.Single(piece => piece.Uuid == uuid).Model!.ModelGoComp!.Position);
        // 40 pixels to the side, the table has to be within 1 pixel of the pointer. If the hidden
        // wall were hit first, the table would go there and leave the pointer.
        Assert.InRange((new Vector2(now.X, now.Y) - new Vector2(at.X + 40, at.Y)).Length, 0, 1);
        Release();
        walker.Pass(0.1f);
        Estate.Do("Undo");
        estate.End();
    }

    void GoTo(Estate estate, float x, float z, float heading)
    {
        estate.Owner.Teleport(new(x, 42, z, heading));
        // Near enough is not enough: a scene may still be changing or the player may not be back
        // in the default state, and what follows would then come too early.
        world.Until(() => new Vector2(Walker.Place.X - x, Walker.Place.Z - z).Length < 0.1f && !SceneSwitchController.Instance.IsRunning && Walker.State == Zproto.EActorState.ActorStateDefault);
        walker.Look(heading, 10);
    }

    long Stand(Estate estate, int kind, Vector3 place, float yaw = 0)
    {
        // The server gets the piece first. The wait is for the client to show it with its model
        // loaded, since clicks and bounds need the model.
        var uuid = estate.House.Add(kind, place.X, place.Y, place.Z, yaw).Uuid;
        world.Until(() => Estate.Pieces.Any(piece => piece.Uuid == uuid && piece.Model is { Loaded: true }));
        return uuid;
    }

    /// <summary>
    /// The name is the part after btn_ in the editor's script, so "save" stands for btn_save. The
    /// editor has to be open.
    /// </summary>
    void Click(string button) => walker.Click(Scripts.Eval<ZButton>($"return Z.UIMgr.open.home_editor.ui.btn_{button}")!);

    void Choose(Vector3 place)
    {
        var at = Eye.WorldToScreen(place);
        Point(at.X, at.Y);
        Press();
        Release();
        // True at once if one piece was chosen before, so it doesn't show that this click changed
        // anything. Where that matters, compare Chosen afterwards.
        world.Until(() => Estate.Chosen == 1);
        // The eye turns to it.
        walker.Pass(2);
    }

    /// <summary>
    /// The only mouse event here whose position counts. Press and Release carry zeros and act where
    /// the pointer was last put, so Point has to come before them.
    /// </summary>
    void Point(float x, float y) => Push(new(InputKind.MouseMove, 0, 0, x, y));
    void Press() => Push(new(InputKind.MouseDown, 0, 0, 0, 0));
    void Release() => Push(new(InputKind.MouseUp, 0, 0, 0, 0));

    void Push(InputEvent what)
    {
        // Lets 0.02 pass after each event, so that the game deals with one before the next comes.
        // Tests that need several at once call Input.Push themselves.
        Input.Push(what);
        walker.Pass(0.02f);
    }
}
