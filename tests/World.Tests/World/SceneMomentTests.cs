/*
 * Fires scene events at ZEventParser and checks what comes of them: calls to scripts, world
 * attributes, components and looks of entities, or a logged error. Make builds an event from whole
 * numbers, decimals and texts. RecordedScripts keeps the script calls until Take hands them over,
 * so each Take shows what happened since the last. World attributes live in the shared ZWorld and
 * are removed in Dispose.
 */
using DAraz.Pool.Collections;
using Data.Tests;
using Halvor.Table;
using Orvex.ZGame;
using World.Tests.Flows;
using Zproto;

namespace World.Tests.World;

public sealed class SceneMomentTests : IDisposable
{
    readonly Scene scene = new();
    readonly RecordedScripts scripts = new();

    public void Dispose()
    {
        // The test of directions leaves these two lists in the world, which outlives this class.
        ZWorld.Instance.DelWorldAttr(EAttrLocalType.EJoyStickMaskDirList);
        ZWorld.Instance.DelWorldAttr(EAttrLocalType.EJoyStickOperationDataList);
        scripts.Dispose();
        scene.Dispose();
    }

    static Zproto.EventData Make(WorldEventType type, int[]? whole = null, float[]? numbers = null, params string[] texts)
    {
        // Rented events are filled by adding to their lists, and a null stands for no parameters
        // of that kind.
        var e = Zproto.EventData.Rent();
        e.EventType = (int)type;
        e.IntParams.AddRange(whole ?? []);
        e.FloatParams.AddRange(numbers ?? []);
        e.StrParams.AddRange(texts);
        return e;
    }

    [Fact]
    public void A_moment_that_cannot_be_played_leaves_the_others()
    {
        var moments = EventDataList.Rent();
        moments.Events.Add(Make(WorldEventType.PlayFlow));
        moments.Events.Add(Make(WorldEventType.BossFightCam));
        moments.Events.Add(Make((WorldEventType)40));
        moments.Events.Add(Make(WorldEventType.ScreenFade, [1]));
        // The first three events bring no parameters, and one of the three logs an error while the
        // others pass in silence. The fade behind them must still be played.
        Assert.Single(LoggedErrors.During(() => ZEventParser.FireSceneEvents(moments)));
        // No list at all is no error, and it adds nothing to what the scripts heard.
        ZEventParser.FireSceneEvents(null);
        Assert.Equal("BLACK_FADE_IN", scripts.Take());
    }

    /// <summary>
    /// The first text is the number of the message and the rest are its values. One value is called
    /// str, two are called str1 and str2, and an empty one counts as none. Without a readable
    /// number no message is shown.
    /// </summary>
    [Theory]
    [InlineData("SHOW_TIPS 12 nil", "12")]
    [InlineData("SHOW_TIPS 12 nil", "12", "")]
    [InlineData("SHOW_TIPS 12 {str=Ann}", "12", "Ann")]
    [InlineData("SHOW_TIPS 12 {str1=Ann str2=Bo}", "12", "Ann", "Bo")]
    [InlineData("", "x")]
    [InlineData("")]
    public void Messages_name_their_values(string expected, params string[] texts)
    {
        ZEventParser.FireSceneEvent(Make(WorldEventType.NoticeTip, null, null, texts));
        Assert.Equal(expected, scripts.Take());
        // The direct call has to give the same message as the event. An absent first text becomes
        // an empty one here.
        ZEventParser.ShowMessage(texts.FirstOrDefault(""), [.. texts.Skip(1)]);
        Assert.Equal(expected, scripts.Take());
    }

    /// <summary>
    /// The second number of the condition, 10, comes back in the message as val. A condition
    /// without it still fails and still shows its message, but with nil.
    /// </summary>
    [Theory]
    [InlineData("SHOW_TIPS 12 {val=10}", 1, 10)]
    [InlineData("SHOW_TIPS 12 nil", 1)]
    public void Messages_say_what_a_condition_asks_for(string expected, params int[] condition)
    {
        ZConditionMgr.Instance.UnInit();
        ZConditionMgr.Instance.AddConditionCheck(EGlobalConditionType.GlobalConditionTypeUserLevel, new LevelCondition());
        var row = new WritableInt32Array();
        foreach (var number in condition)
            row.Add(number);
        Assert.False(ZConditionMgr.Instance.CheckSingleCondition(row, 0, 0, true));
        Assert.Equal(expected, scripts.Take());
    }

    [Fact]
    public void Directions_are_limited_by_four_sides_and_four_speeds()
    {
        // The whole numbers become the mask, 1 for true. The decimals are speeds, and as two of
        // them are not zero the velocity counts as changed.
        ZEventParser.FireSceneEvent(Make(WorldEventType.SetMoveDirLimit, [1, 0, 0, 1], [0, 0, 0.5f, 1]));
        Assert.Equal([true, false, false, true], ZWorld.Instance.GetWorldAttr<ZList<bool>>(EAttrLocalType.EJoyStickMaskDirList));
        Assert.True(ZWorld.Instance.GetWorldAttr<bool>(EAttrLocalType.EIsJoyStickChangeVelocity));
        // Three speeds are refused with an error, and the flag from the call before stays as it
        // was.
        Assert.Contains("必须为4个", Assert.Single(LoggedErrors.During(() => ZEventParser.FireSceneEvent(Make(WorldEventType.SetMoveDirLimit, [1, 0, 0, 1], [0, 0, 0])))));
        Assert.True(ZWorld.Instance.GetWorldAttr<bool>(EAttrLocalType.EIsJoyStickChangeVelocity));
        // Four zeros are a valid list that changes no speed, so this takes the flag back.
        ZEventParser.FireSceneEvent(Make(WorldEventType.SetMoveDirLimit, [1, 1, 1, 1], [0, 0, 0, 0]));
        Assert.False(ZWorld.Instance.GetWorldAttr<bool>(EAttrLocalType.EIsJoyStickChangeVelocity));
    }

    [Fact]
    public void People_get_bubbles_and_a_dark_look()
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 200, 5, (EAttrType.AttrTableUid, 200));
        // The bubble finds its speaker by the table uid 200 and gives him flow 7. With the third
        // number missing, the event is refused with an error.
        ZEventParser.FireSceneEvent(Make(WorldEventType.NpcBubbleChat, [200, 7, 0]));
        Assert.Equal(7, npc.PureComponents.Get<BubbleFlowComponent>().FlowId);
        Assert.Single(LoggedErrors.During(() => ZEventParser.FireSceneEvent(Make(WorldEventType.NpcBubbleChat, [200, 7]))));

        // The last whole number picks the npc of that table uid. The four decimals become the rim
        // colour, while the shadow turns to plain black with an alpha of 1.
        ZEventParser.FireSceneEvent(Make(WorldEventType.SetEntityShadowDark, [(int)EEntityType.EntNpc, 1, 200], [0.1f, 0.2f, 0.3f, 0.4f]));
        var look = npc.Model!.GetAttr<ModelDarkShadowData>(EAttrModelType.EModelDarkShadow);
        Assert.Equal((new Vector4(0, 0, 0, 1), new Vector4(0.1f, 0.2f, 0.3f, 0.4f), true), (look.DarkShadow, look.RimColor, look.IsOpenOutline));
    }
}
