/*
 * Starts the same cutscene in each way the game knows: by an event of the server, by a story with
 * guests, by an interaction and by a screen, alone or in a row. Each test checks who plays in it
 * and, in the end, that none is left running. The stage supplies the player and runs the frames;
 * loading and playing go on only while it does, so tests wait with Until or Frames.
 * CutsceneManager is a single instance that outlasts a test, so Dispose stops everything before
 * the stage goes.
 */
using DAraz.Pool.Collections;
using Halvor;
using Orvex.ZGame;
using Orvex.ZGame.Interaction.Action;
using Orvex.ZGame.Timeline;
using Orvex.ZUi;
using VeltEngine;
using Zproto;

namespace Cutscene.Tests;

/// <summary>The ways by which a cutscene of the content can begin, and who plays in it then.</summary>
[Collection(nameof(RunningGame))]
public sealed class DoorTests : IDisposable
{
    /// <summary>
    /// Walk is the id of a cutscene, the other two are ids of models.
    /// </summary>
    const int Walk = 200, Man = 3, Woman = 4;

    readonly Stage stage = new Stage().Player();
    readonly CutsceneManager manager = CutsceneManager.Instance;

    /// <summary>
    /// The tests use the player's place, so the model has to be there first.
    /// </summary>
    public DoorTests() => stage.Until(() => stage.Me.Model!.Loaded);

    public void Dispose()
    {
        manager.StopAllCutscenes();
        stage.Dispose();
    }

    /// <summary>
    /// Takes the first one in the scene, so it can be used only while a cutscene is loaded.
    /// </summary>
    static TimelineController Controller => VeltObject.FindFirst<TimelineController>()!;

    static ActorModelData Actor(string name)
    {
        Assert.True(Controller.TryGetActorModelData(name, out var actor));
        return actor;
    }

    [Fact]
    public void The_server_names_a_place_and_a_body()
    {
        var place = stage.Me.GetAttrGoPosition() + Vector3.Right * 5;
        // The numbers begin with the cutscene and the model, the values are a position and then
        // angles: 90 about Y turns Forward to X.
        Tell([Walk, Man, 2, 0], place.X, place.Y, place.Z, 0, 90, 0);
        stage.Until(() => manager.IsRunning(Walk));
        Assert.True((Controller.Transform.Position - place).Length < 0.01f && Controller.Transform.Forward.X > 0.99f);
        var other = Actor("演员_woman").Model!;
        // The part written for a woman is played by the man named in the event, with nothing in
        // the right hand.
        Assert.Equal((Man, ""), (other.GetAttr<int>(EAttrModelType.EModelID), other.GetAttr<string>(EAttrModelType.EModelCMountWeaponR) ?? ""));
        // A negative id stops that cutscene, at once and without another frame.
        Tell([-Walk]);
        Assert.False(manager.HasCutscene);

        static void Tell(int[] numbers, params float[] values)
        {
            var news = Zproto.EventData.Rent();
            news.EventType = (int)WorldEventType.PlayCutScene;
            foreach (var number in numbers)
                news.IntParams.Add(number);
            foreach (var value in values)
                news.FloatParams.Add(value);
            ZEventParser.FireSceneEvent(news);
        }
    }

    [Fact]
    public void A_story_brings_people_of_its_own_and_takes_them_along()
    {
        ZModel first = Make(Man), second = Make(Woman);
        // Two rounds with both guests bring each of them back after the other has had the part.
        for (var i = 0; i < 2; i++)
            foreach (var guest in (ZModel[])[first, second])
            {
                Load(guest);
                manager.Play(Walk, 0, this);
                stage.Frames(3);
                Assert.True(Controller.IsSameDialogueModel(1, guest));
                Assert.True((guest.ModelGoComp!.Position - Controller.Transform.Find("places/guest")!.Position).Length < 0.1f);
                // The guest is visible while the cutscene plays and hidden as soon as it stops.
                Assert.Equal(1, ZModelHelper.GetAlpha(guest, EModelRenderMask.BODY, false));
                manager.Stop(Walk, false, false, this);
                Assert.Equal(0, ZModelHelper.GetAlpha(guest, EModelRenderMask.BODY, false));
            }
        manager.StopCutscene(Walk, false, this);
        // The cutscene does not recycle guests. They belong to whoever made them, here the test.
        Assert.True(ZModelManager.Instance.IsExistModel(first.ModelUuid) && ZModelManager.Instance.IsExistModel(second.ModelUuid));
        ZModelManager.Instance.RecycleModel(first);
        ZModelManager.Instance.RecycleModel(second);

        ZModel Make(int id)
        {
            var model = ZModelManager.Instance.GenerateModel(id, true)!;
            stage.Until(() => model.Loaded);
            return model;
        }

        void Load(ZModel guest)
        {
            // BeforeInit runs before the controller gets ready, which is when the guest has to be
            // bound to take the part.
            var loading = manager.LoadCutsceneGo(new() { Id = Walk, User = this, BeforeInit = controller =>
            {
                controller.Transform.Position = stage.Me.GetAttrGoPosition();
                controller.BindDialogueModel(1, guest);
            } });
            // Loading needs frames, so they are run until it is done; only then can the result be
            // read without blocking.
            stage.Until(() => loading.Status != VeltTaskStatus.Pending);
            Assert.True(loading.GetAwaiter().GetResult());
        }
    }

    [Fact]
    public void Whoever_watches_one_for_a_deed_goes_on_after_it()
    {
        var deed = new ShowCutSceneAndWait();
        Assert.True(InteractionActionBase.Rows.TryGetValue((int)EInteractionAction.EInteractionActionNpcTalkFlow, out var row));
        // There is no cutscene -1, and the deed has to come to its end all the same instead of
        // waiting for one.
        foreach (var (id, isThere) in ((int, bool)[])[(Walk, true), (-1, false)])
        {
            var data = new ShowCutSceneAndWaitData { ActionTypeCfg = row, ActionConfigData = new ShowCutSceneAndWaitConfigData { CutSceneId = id } };
            deed.Begin(data, null!, stage.Me);
            // Either outcome ends the wait, as the second id never starts running.
            stage.Until(() => deed.CanEnd(data, null!, stage.Me) || manager.IsRunning(id));
            Assert.Equal(isThere, manager.IsRunning(id));
            // Nobody stops the cutscene here; it plays to its end and thereby lets the deed end.
            stage.Until(() => deed.CanEnd(data, null!, stage.Me));
            Assert.False(manager.HasCutscene);
        }
    }

    [Fact]
    public void Screens_say_who_plays_before_it_gets_ready()
    {
        var heard = new List<string>();
        // The last callback changes the model before the actors are made, so the part of the woman
        // is the man's from the start.
        ZUiTimelineDisplay.Instance.Play(Walk, () => heard.Add("played"), () => heard.Add("stopped"), controller => controller.ChangeModel(1, Man));
        stage.Until(() => manager.IsRunning(Walk));
        Assert.Equal(Man, Actor("演员_woman").Model!.GetAttr<int>(EAttrModelType.EModelID));
        stage.Until(() => heard.Count == 2);
        // At a natural end both callbacks come, the one for stopping first.
        Assert.Equal(["stopped", "played"], heard);
        Assert.False(manager.HasCutscene);
    }

    [Fact]
    public void Screens_play_several_in_a_row()
    {
        var (heard, display, ids) = (new List<string>(), ZUiTimelineDisplay.Instance, ZList<int>.Rent());
        // The -1 in the middle cannot be played and is passed over without a word in heard.
        foreach (var id in (int[])[Walk, -1, Walk])
            ids.Add(id);
        manager.OnCutsceneStopped += Hear;
        display.PlaySequence(ids, () => heard.Add("played"), () => heard.Add("stopped"));
        // Who skips one sees the next.
        stage.Until(() => manager.IsRunning(Walk));
        // Skips only the first one; the row goes on with the next.
        manager.Stop(Walk, false, true, display);
        stage.Until(() => heard.Count == 4);
        // The skipped one adds its id and "stopped", the one played out its id and "played".
        Assert.Equal(["200", "stopped", "200", "played"], heard);

        display.PlaySequence(ids, null, () => heard.Add("ended"));
        stage.Until(() => manager.IsRunning(Walk));
        // Ends the whole row, not just the cutscene that is running: three frames later no other
        // has begun.
        display.Stop();
        stage.Frames(3);
        // The first four entries are from the row before.
        Assert.Equal(["ended", "200"], heard[4..]);
        Assert.False(manager.IsRunning(Walk));
        // The manager lives on after the test and would otherwise keep calling Hear.
        manager.OnCutsceneStopped -= Hear;

        void Hear(int id) => heard.Add(id.ToString());
    }
}
