/*
 * Plays through the photo camera, from the key that opens it to the state it leaves behind. The
 * constructor signs a player in to a local world, moves him to a meadow and waits until scene and
 * character are at rest. The tests then drive the photo view with pushed input and Lua calls, and
 * several compare a Look taken beforehand with one taken after the camera is put away. The player
 * field is the character as the server sees it, walker acts on the client's. The client's managers
 * are static singletons, so Dispose has to leave no view open.
 */
extern alias server;

using DAraz.Pool.Collections;
using Halvor.Rendering;
using Orvex;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZInput;
using Orvex.ZUi;
using server::VexorServer.Fights;
using server::VexorServer.World;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.CameraDefine;
using static Play.Tests.Scripts;
using Peer = server::Zproto;

namespace Play.Tests.Photos;

/// <summary>The camera in the player's hand.</summary>
[Collection(nameof(RunningGame))]
public sealed class CameraTests : IDisposable
{
    static readonly Place Meadow = new(400, 48, 434, 90);

    readonly LocalWorld world = new();
    readonly Player player;
    readonly Walker walker;

    public CameraTests()
    {
        player = world.SignIn("ansel");
        walker = new(world);
        // The teleport has to wait until the first scene is loaded and no switch is running.
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(Meadow);
        // Arrival is judged on the ground plane alone, as the height is taken from the character
        // himself. Either reading of Z will do: 434 as it stands, or mirrored as 1024 - 434 = 590.
        world.StepUntil(() => (Walker.Place - new Vector3(Meadow.X, Walker.Place.Y, 1024 - Meadow.Z)).Length < 1 || new Vector2(Walker.Place.X - Meadow.X, Walker.Place.Z - Meadow.Z).Length < 1);
        // Being at the place is not enough: a switch may still be running or the character be in
        // another state, and a Look taken then would never come back.
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        walker.Pass(1);
        Run("Z.UIMgr:Open('character')");
    }

    /// <summary>Not longer than a player would wait.</summary>
    bool Comes(Func<bool> condition)
    {
        // The limit is measured in real time. Running into it ends the stepping without an
        // exception, and the condition is asked once more, so a caller gets false and can try
        // again or show more.
        var latest = Time.RealtimeSinceStartupDouble + 8;
        world.StepUntil(() => condition() || Time.RealtimeSinceStartupDouble > latest);
        return condition();
    }

    static CameraManager Cameras => CameraManager.Instance;

    /// <summary>
    /// Read anew at each use, so it follows the entity if that is replaced. It needs the player in
    /// the scene, which the constructor has waited for.
    /// </summary>
    static PlayerEnt Me => ZEntityMgr.Instance.PlayerEnt!;

    /// <summary>All that the camera may change.</summary>
    static string Look() => string.Join(' ', ZInputMapModeMgr.Instance.InputMode, Orvex.Hud.HudMgr.Instance.IsActive, CameraFrameCtrl.IsCameraState, Cameras.CurrentState, Walker.State,
        Cameras.GetCmFreeLook(ECmFreeLookType.Fov), Cameras.GetCmFreeLook(ECmFreeLookType.Dutch), Cameras.GetLookAtOffset(ECameraState.Default, ETrackOffsetType.X),
        Cameras.GetColorAdjustmentsValue(EFrameCtrType.Exposure), Me.Model!.GetAttr<bool>(EAttrModelType.EModelRenderInvisible), ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Move),
        ZEntityMgr.Instance.NpcDict.Values.Count(one => one.Model?.GetAttr<bool>(EAttrModelType.EModelRenderInvisible) == true));

    public void Dispose()
    {
        // The views are closed while the world they belong to still exists.
        Run("Z.UIMgr:CloseAll()");
        world.Dispose();
    }

    /// <summary>
    /// Each case pairs a kind of photo with one way of losing the camera: the player's own key, or
    /// something that happens to him.
    /// </summary>
    [Theory]
    [InlineData(ECameraState.Default, "Escape")]
    [InlineData(ECameraState.SelfPhoto, "Escape")]
    [InlineData(ECameraState.VR, "Escape")]
    [InlineData(ECameraState.Default, "blow")]
    [InlineData(ECameraState.SelfPhoto, "blow")]
    [InlineData(ECameraState.SelfPhoto, "teleport")]
    [InlineData(ECameraState.VR, "lost connection")]
    public void All_is_as_before_once_the_camera_is_put_away(ECameraState kind, string end)
    {
        var before = Look();
        Open();
        Choose();
        // The first try may have come too early after the last fight.
        for (var tries = 0; tries < 3 && !Comes(() => Cameras.CurrentState == kind); tries++)
        {
            // A view that was closed meanwhile is opened again; one that is still there only has
            // the choice repeated. With at most three tries, the assertion below then names the
            // kind that was reached instead.
            if (!Eval<bool>("return Z.UIMgr:IsActive('photo')"))
                Open();
            Choose();
        }
        Assert.Equal(kind, Cameras.CurrentState);
        walker.Pass(0.5f);
        // Without this the comparison at the end would also pass if the camera had changed
        // nothing.
        Assert.NotEqual(before, Look());
        switch (end)
        {
            case "Escape": walker.Tap(KeyCode.Escape); break;
            // Three units to the side, so that it is a real move and not one to the spot where he
            // stands.
            case "teleport": player.Teleport(Meadow with { X = Meadow.X + 3 }); break;
            case "lost connection":
                Run("Z.UIMgr:Open('reconnect')");
                // The photo view has to go because of the other view, before that one is closed
                // again.
                world.Until(() => !Eval<bool>("return Z.UIMgr:IsActive('photo')"));
                Run("Z.UIMgr:Close('reconnect')");
                break;
            case "blow":
                // Any monster of the scene will do, however far off, since the hit is dealt
                // directly on the server and not fought for.
                var wolf = player.Scene.Actors.OfType<Monster>().First();
                player.Suffer(wolf, new(0, 1, 0, 0, [], new(Peer.EBehitType.BehitStiff, 1, 0, 0.3f, 0, 0)), Peer.EDamageSource.Skill, 0, 1, 0, 0, null);
                break;
        }
        try
        {
            Assert.True(Comes(() => Look() == before));
        }
        catch (Xunit.Sdk.XunitException)
        {
            // A failed Assert.True would say only that something differs. Comparing the strings
            // shows which value was left changed.
            Assert.Equal(before, Look());
        }

        // Touches much of what Look records: hidden models, exposure, tilt and sideways offset. A
        // value that is not put back then shows up in the string.
        void Choose() => Run("local photo, photos = Z.UIMgr.open.photo, require('play.photos')" + $" photo:Choose({(int)kind})" +
            " photos.Show(photos.ME, false) photos.Show(photos.PEOPLE, false) local frames = Orvex.ZGame.CameraFrameCtrl.Instance frames:SetExposure(1) frames:SetAngle(20) frames:SetHorizontal(0.4)");
    }

    [Fact]
    public void Who_plays_with_a_gamepad_alone_has_a_pointer_for_the_screen()
    {
        const int pad = 7, right = 5, back = 14;
        Input.Push(new(InputKind.PadAdded, pad, 0, 0, 0, "Xbox pad"));
        Open();
        world.Until(() =>
        {
            // The value follows the parity of the frame number, so the button goes down and up in
            // turn. It is repeated until the pointer is locked, because a single press might come
            // before the game listens.
            Input.Push(new(InputKind.PadButton, pad, right, Time.FrameCount % 2, 0));
            return ZMouseManager.Instance.IsMouseLock;
        });
        // The same button switches there and back: the first press frees the pointer, the second
        // locks it again.
        foreach (var isPointing in (ReadOnlySpan<bool>)[true, false])
        {
            Input.Push(new(InputKind.PadButton, pad, back, 1, 0));
            walker.Pass(0.2f);
            Input.Push(new(InputKind.PadButton, pad, back, 0, 0));
            walker.Pass(0.2f);
            Assert.Equal(isPointing, !ZMouseManager.Instance.IsMouseLock);
        }
        // The pad was announced through the static Input, so it is taken away again for whoever
        // runs next.
        Input.Push(new(InputKind.PadRemoved, pad, 0, 0, 0));
        walker.Pass(0.2f);
    }

    [Fact]
    public void A_pose_is_held_until_the_character_may_walk()
    {
        const int cheer = 2;
        var before = Look();
        Open();
        Run($"Z.UIMgr.open.photo:Pose({cheer})");
        walker.Pass(0.5f);
        Run("Z.UIMgr.open.photo.ui.slider_moment.Value = 0.5");
        // The character's own model turning invisible is the sign that something else is shown in
        // the pose in its place.
        world.Until(IsReplaced, 5);
        // It stands there when the character itself is long done.
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 10);
        // Both hold at once here: the actor is back in its default state, yet its model is still
        // hidden.
        Assert.True(IsReplaced());
        walker.Tap(KeyCode.R);
        world.Until(() => !IsReplaced(), 2);
        var start = Walker.Place;
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.W, 0, 0));
        walker.Pass(1);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.W, 0, 0));
        // The lower bound proves that he walks, the upper one that he walked and was not moved
        // elsewhere.
        Assert.InRange((Walker.Place - start).Length, 1, 8);
        walker.Tap(KeyCode.Escape);
        Assert.True(Comes(() => Look() == before));

        static bool IsReplaced() => Me.Model!.GetAttr<bool>(EAttrModelType.EModelRenderInvisible);
    }

    [Fact]
    public void What_is_not_round_the_character_blurs_more_with_each_step_of_the_slider()
    {
        Open();
        Assert.True(Cameras.CurVolume!.Profile!.TryGet<ZDofVolume>(out var blur));
        // ToArray runs the steps in the order of the shares, so each aperture belongs to the
        // slider position just set. A smaller aperture number means a stronger blur.
        var apertures = ((float[])[0.3f, 0.6f, 1]).Select(share =>
        {
            Run($"Z.UIMgr.open.photo.ui.slider_blur.Value = {share}");
            walker.Pass(0.1f);
            return blur.Aperture.Value;
        }).ToArray();
        // Sorting and removing duplicates leaves the array unchanged only if it falls strictly: 8,
        // 4, 2 passes, while 8, 4, 4 would be shortened to 8, 4 and fail.
        Assert.Equal(apertures.OrderDescending().Distinct(), apertures);
        // The picture is sharp at the height of a face above that, wherever he goes.
        walker.Tap(KeyCode.R);
        var start = Walker.Place;
        walker.Press(1, KeyCode.W);
        Assert.InRange((Walker.Place - start).Length, 1, 8);
        // The focus has to have moved along with him, as he has walked at least one unit by now.
        Assert.InRange((Me.GetAttrGoPosition() - blur.focusTargetPos.Value).Length, 0, 0.1f);
        walker.Tap(KeyCode.Escape);
        walker.Pass(0.1f);
        Assert.False(blur.Active);
    }

    [Fact]
    public void Who_runs_by_himself_stands_for_the_camera()
    {
        walker.Press(0.5f, KeyCode.R);
        // Makes sure that he really runs; otherwise standing still later would prove nothing.
        Assert.True(Me.IsAutoRun());
        Open();
        walker.Pass(1);
        // Taken a second after opening, so the last steps of the run do not count.
        var start = Walker.Place;
        // Now his keys walk.
        walker.Tap(KeyCode.R);
        walker.Pass(1);
        // Letting his keys walk must not set the earlier run going again.
        Assert.InRange((Walker.Place - start).Length, 0, 0.1f);
        walker.Press(1, KeyCode.W);
        Assert.InRange((Walker.Place - start).Length, 1, 8);
        walker.Tap(KeyCode.Escape);
    }

    [Theory]
    [InlineData(0.02f)]
    [InlineData(0.1f)]
    public void Who_speaks_with_somebody_just_then_puts_the_camera_away(float wait)
    {
        const int talk = 1;
        // The elder exists on the client only, hence the flag in his id.
        var elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);
        var before = Look();
        player.Teleport(new(402, 47.8f, 443, 0));
        // Besides the arrival, the elder's entity must be running, since his position is read
        // next.
        world.StepUntil(() => !SceneSwitchController.Instance.IsRunning && ZEntityMgr.Instance.GetEntity(elder) is { EntityState: EEntityState.ERunning } && (Walker.Place - new Vector3(402, Walker.Place.Y, 443)).Length < 1);
        var place = ZEntityMgr.Instance.GetEntity(elder)!.GetLocalAttrVirtualPos();
        walker.GoTo(place.X, place.Z);
        // The key to speak works only when the interaction is offered and not blocked.
        world.StepUntil(() => ZInteractionMgr.Instance.CheckInteractionUI(elder, talk) && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
        walker.Press(wait, KeyCode.P, KeyCode.F);
        world.Until(() => Eval<bool>("return Z.UIMgr.open.talk ~= nil and Z.UIMgr.open.talk.isReady == true"), 5);
        Assert.False(Eval<bool>("return Z.UIMgr:IsActive('photo')"));
        // Each tap moves the talk on by what it can, until its view is gone.
        world.Until(() =>
        {
            walker.Tap(KeyCode.F);
            return !Eval<bool>("return Z.UIMgr:IsActive('talk')");
        }, 60);
        Assert.True(Comes(() => Look() == before), Look());
        // The camera must still open after having been pushed aside.
        Open();
    }

    /// <summary>Its key is a letter before.</summary>
    [Fact]
    public void The_camera_takes_the_place_of_the_chat_once_nobody_writes_there()
    {
        var before = Look();
        walker.Tap(KeyCode.Return);
        world.Until(() => Eval<bool>("return Z.UIMgr.open.chat ~= nil and Z.UIMgr.open.chat.isReady == true"));
        walker.Tap(KeyCode.P);
        // With the field no longer selected, keys stop being letters, but the chat itself stays
        // open.
        ZUiRoot.Instance.EventSystem!.SetSelected(null);
        walker.Pass(0.1f);
        Assert.True(Eval<bool>("return Z.UIMgr:IsActive('chat') and not Z.UIMgr:IsActive('photo')"));
        Open();
        Assert.False(Eval<bool>("return Z.UIMgr:IsActive('chat')"));
        walker.Tap(KeyCode.Escape);
        Assert.True(Comes(() => Look() == before), Look());
    }

    [Fact]
    public void Who_has_said_a_line_plays_on_after_Escape()
    {
        const string views = "return Z.UIMgr:GetAllActiveViewNames()";
        // The names of the open views are compared too, since Look would not notice a menu opened
        // by Escape.
        var before = (Eval<string>(views), Look());
        walker.Tap(KeyCode.Return);
        world.Until(() => Eval<bool>("return Z.UIMgr.open.chat ~= nil and Z.UIMgr.open.chat.isReady == true"));
        Input.Push(new(InputKind.Text, 0, 0, 0, 0, "hello"));
        walker.Tap(KeyCode.Return);
        walker.Tap(KeyCode.Escape);
        Assert.Equal(before, (Eval<string>(views), Look()));
    }

    [Fact]
    public void Others_hear_of_a_selfie_and_its_steps()
    {
        Open();
        Run("Z.UIMgr.open.photo:Choose(8)");
        // Waits for both sides: the state the server knows of and the camera on the client.
        world.StepUntil(() => player.State == Peer.EActorState.ActorStateSelfPhoto && Cameras.CurrentState == ECameraState.SelfPhoto);
        var start = player.Place;
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.W, 0, 0));
        walker.Pass(1.5f);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.W, 0, 0));
        walker.Pass(0.5f);
        // Measured on the server's player, so it shows that the steps were sent and not just
        // drawn.
        Assert.InRange(player.Place.DistanceTo(start), 1, 6);
        Assert.Equal(Peer.EActorState.ActorStateSelfPhoto, player.State);
        // The body turns in place of the camera.
        var facing = Walker.Character.GetLocalAttrVirtualRot().EulerAngles.Y;
        // Brings the pointer to a known spot before the button goes down, so the turn comes from
        // the drag alone. The drag then runs from 300 to 310 + 8 * 29 = 542.
        Input.Push(new(InputKind.MouseMove, 0, 0, 300, 500));
        walker.Pass(0.01f);
        Input.Push(new(InputKind.MouseDown, 0, 0, 0, 0));
        for (var i = 0; i < 30; i++)
        {
            Input.Push(new(InputKind.MouseMove, 0, 0, 310 + 8 * i, 500));
            walker.Pass(0.01f);
        }
        Input.Push(new(InputKind.MouseUp, 0, 0, 0, 0));
        // DeltaAngle takes the short way round, so a turn from 350 to 10 counts as 20 and not 340.
        Assert.InRange(MathF.Abs(Mathf.DeltaAngle(facing, Walker.Character.GetLocalAttrVirtualRot().EulerAngles.Y)), 20, 90);
    }

    [Fact]
    public void Each_kind_of_photo_keeps_how_wide_it_sees()
    {
        var frames = CameraFrameCtrl.Instance;
        var usual = frames.GetDefineFov();
        frames.SetPhotoType((int)ECameraState.Default);
        frames.RecordCameraInitialParameters();
        frames.SetCameraSize(30);
        // What was changed meanwhile is not what everybody saw before.
        frames.RecordCameraInitialParameters();
        frames.SetPhotoType((int)ECameraState.SelfPhoto);
        Assert.Equal(usual, Cameras.Machine!.CmSelfPhoto!.m_Lens.FieldOfView);
        frames.SetCameraSize(40);
        frames.SetPhotoType((int)ECameraState.Default);
        Assert.Equal(30, frames.GetDefineFov());
        frames.SetPhotoType((int)ECameraState.SelfPhoto);
        Assert.Equal(40, Cameras.Machine.CmSelfPhoto.m_Lens.FieldOfView);
        // A type that is no selfie ends the selfie input, but the camera state stays as it was.
        frames.SetPhotoType(5);
        Assert.False(PlayerInputController.Instance.IsSelfPhoto);
        Assert.Equal(ECameraState.SelfPhoto, CameraFrameCtrl.CameraState);
        frames.ResetCameraInitialParameters();
        // Had the second recording taken over the 30 set before it, that would come back here
        // instead of the usual width.
        Assert.Equal(usual, frames.GetDefineFov());
        world.Until(() => Walker.State == EActorState.ActorStateDefault, 3);
    }

    [Fact]
    public void The_marks_of_the_way_are_on_no_photo_and_back_at_once()
    {
        var goals = ZList<GoalPosInfo>.Rent();
        goals.Add(new(1, SceneMgr.Instance.SceneId, 0, EGoalPosType.Position, new(262, 0, 652), false, 0));
        GoalGuideMgr.Instance.SetQuestGoalGuide(goals);
        world.Until(() => Marks() > 5);
        walker.Pass(3);
        // The way is copied into a list, so that later changes to it cannot alter what is
        // compared.
        var (marks, way) = (Marks(), GoalGuideMgr.Instance.Way.ToList());
        Open();
        foreach (var kind in new[] { ECameraState.Default, ECameraState.SelfPhoto, ECameraState.VR })
        {
            Run($"Z.UIMgr.open.photo:Choose({(int)kind})");
            world.Until(() => Cameras.CurrentState == kind);
            Assert.Equal(0, Marks());
        }
        walker.Tap(KeyCode.Escape);
        world.Until(() => !CameraFrameCtrl.IsCameraState);
        // A single frame is all the marks get to come back.
        walker.Pass(world.Frame);
        Assert.Equal(marks, Marks());
        Assert.Equal(way, GoalGuideMgr.Instance.Way);
        // The guide lets go of the goals before their list returns to the pool.
        GoalGuideMgr.Instance.SetQuestGoalGuide(null);
        ZList<GoalPosInfo>.Return(ref goals!);

        // The effects may go on existing while hidden, so it is the layer of the first child that
        // decides, not their number.
        static int Marks() => VeltObject.FindAll<EffectBinder_Runtime>()
            .Count(effect => (effect.Name.StartsWith("way_mark") || effect.Name.StartsWith("beam")) && effect.Transform.GetChild(0).Scenode.Layer != ZLayerUtils.LAYER_INVISIBLE);
    }

    void Open()
    {
        walker.Tap(KeyCode.P);
        // The nil check comes first, because Lua would raise an error on reading isReady from a
        // view that is not there yet.
        world.Until(() => Eval<bool>("return Z.UIMgr.open.photo ~= nil and Z.UIMgr.open.photo.isReady == true"));
    }
}
