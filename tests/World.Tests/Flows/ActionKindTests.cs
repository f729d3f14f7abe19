/*
 * Runs a flow of one second for each row of a table and compares what scripts heard, or the last
 * value of one variable, with the text the row expects. The test first checks that the table and
 * the list of exempted kinds together name the very kinds that FlowKinds finds, then hands row
 * after row to Run. Run writes the flow as text, plays it to its end and gives back what was
 * recorded. The rows share one scene, one script recorder and the singletons of the game, so each
 * run has to empty the recorder and release its flow before the next begins.
 */
using Data.Tests;
using Orvex.ZGame;
using Weftwright.Logic;

namespace World.Tests.Flows;

/// <summary>Each kind of action written as text, stored, read and run for a second.</summary>
public sealed class ActionKindTests : IDisposable
{
    /// <summary>
    /// What scripts hear, in this order, when all talk is closed. The "EndAllTalk" row expects it
    /// alone, the TriggerDialogue row with "closeUi" expects it after the call that opened the
    /// dialog.
    /// </summary>
    const string TalkEnds = "CLOSE_COMMON_TALK|CLOSE_MODEL_TALK false|CLOSE_COMMON_TALK_DIALOG_UI|SET_NODE_IS_ALLOW_SKIP false";

    readonly Scene scene = new();
    readonly RecordedScripts scripts = new();
    readonly FlowText files = new();

    /// <summary>
    /// The cache is a singleton and outlives this instance, so it is emptied before the test makes
    /// flows of its own. The field initialisers have run by then, so the scene already stands.
    /// </summary>
    public ActionKindTests() => EPFlowCacheMgr.Instance.Reset();

    /// <summary>
    /// xUnit calls this after a failed test too. The scene was made first and goes last.
    /// </summary>
    public void Dispose()
    {
        scripts.Dispose();
        scene.Dispose();
    }

    /// <summary>The kind, its members, and what scripts hear of it or the flow's variables are afterwards: b i f s v, which begin as True, 3, 2.5, "a" and (1, 2, 3).</summary>
    static readonly (string Kind, string Members, string Expected)[] actions =
    [
        ("", "", ""),
        ("Time", "", ""),
        ("TimeBlock", "\"clipName\": \"a\"", ""),
        ("Timeline", "", ""),
        ("BlackFadeIn", "", "BLACK_FADE_IN"),
        ("BlackFadeOut", "", "BLACK_FADE_OUT"),
        ("FadeBlack", "\"duration\": 5", "BLACK_FADE_IN true false|BLACK_FADE_OUT false false"),
        ("FadeBlack", "", "BLACK_FADE_IN true false|BLACK_FADE_OUT false false"),
        ("BoolOperator", "\"operation\": \"Invert\", \"target\": \"$b\", \"value\": \"$b\"", "b=False"),
        ("BoolOperator", "\"operation\": \"Invert\", \"target\": \"$b\", \"value\": false", "b=True"),
        ("IntOperator", "\"operation\": \"Minus\", \"target\": \"$i\", \"value\": 5", "i=-2"),
        ("StringOperator", "\"target\": \"$s\", \"value\": \"new\"", "s=string:new"),
        ("FloatOperator", "\"operation\": \"Minus_Abs_Divide\", \"target\": \"$f\", \"value\": 5", "f=1"),
        ("FloatOperator", "\"operation\": \"Round\", \"target\": \"$f\"", "f=2"),
        ("FloatOperator", "\"operation\": \"Divide\", \"target\": \"$f\", \"value\": 0", "f=2.5"),
        ("Vector3Operator", "\"operation\": \"SetY\", \"target\": \"$v\", \"position\": [9, 8, 7]", "v=1 8 3"),
        ("Vector3Operator", "\"operation\": \"GetZ\", \"target\": \"$v\", \"outComponent\": \"$f\"", "f=3"),
        ("Vector3Operator", "\"operation\": \"Dot\", \"target\": \"$v\", \"otherPosition\": [3, 0, -1], \"outComponent\": \"$f\"", "f=0"),
        ("Vector3Operator", "\"operation\": \"New\", \"target\": \"$v\", \"newVector3Y\": \"$f\"", "v=0 2.5 0"),
        ("BroadcastEvent", "\"eventName\": \"a\"", "EPFLOW_BROADCAST_EVENT a"),
        ("SetEndIndex", "\"endIndex\": 4", ""),
        ("Log", "\"strFormat\": \"{0}{1}\", \"listVar\": [\"$i\", \"$s\"]", ""),
        ("LuaFunction", "\"functionName\": \"F\", \"arguments\": [\"a\", \"b\"]", "F a b"),
        ("LuaFunction", "\"functionType\": \"EndAllTalk\"", TalkEnds),
        ("Picture", "\"pictureId\": 3, \"isFade\": true", "SET_BACK_GROUND {BackGroundID=3 IsOn=true NeedFade=true}"),
        ("ScreenEffect", "\"effectId\": 1", ""),
        ("CameraConfig", "\"cameraConfigId\": 1", ""),
        ("ControlCamera", "", "DISPATCH_EVENT IgnoreFlagChanged|DISPATCH_EVENT IgnoreFlagChanged"),
        ("QualityGradeSetting", "", "OPEN_QUALITY_GRADE_SETTING_POPPUP_VIEW"),
        ("OpenExchange", "\"functionId\": 5", "OPEN_EXCHANGE 5"),
        ("OpenFunction", "\"functionId\": 5", "OPEN_FUNCTION_BY_FLOWATION 5"),
        ("OpenMessage", "\"messageId\": 5", "SHOW_TIPS 5 nil"),
        ("OpenMessage", "\"messageId\": 5, \"messageType\": \"Story\"", "OPEN_STORY_MESSAGE_VIEW 5"),
        ("AutoNoticeTip", "\"messageIds\": [5, 3]", "SHOW_TIPS 5 nil|SHOW_TIPS 3 nil"),
        ("ClientLevelEvent", "\"eventKey\": \"a\"", "DISPATCH_EVENT level_event 8 a"),
        ("PreloadCutscenes", "\"cutsceneIdList\": [1]", ""),
        ("PreloadEPFlows", "", ""),
        ("MuteTracks", "", ""),
        ("TimelineScale", "", ""),
        ("EpisodeStart", "\"episodeId\": 3", "SHOW_EPISOND_UI 3 true"),
        ("EpisodeEnd", "\"episodeId\": 3", "SHOW_EPISOND_UI 3 false"),
        ("DialogueCamera", "", ""),
        ("Trigger", "", ""),
        ("TriggerTimer", "\"intervalVar\": 0.5, \"triggerEffects\": [{ \"is\": \"BroadcastEvent\", \"eventName\": \"a\" }], \"infinity\": true", "EPFLOW_BROADCAST_EVENT a|EPFLOW_BROADCAST_EVENT a"),
        ("TriggerGroup", "\"triggers\": [{ \"is\": \"TriggerTimer\", \"endEffects\": [{ \"is\": \"BroadcastEvent\", \"eventName\": \"a\" }], \"endConditions\": [{ \"is\": \"TriggerCount\", \"count\": 1 }] }]", "EPFLOW_BROADCAST_EVENT a"),
        ("TriggerDialogue", "\"closeUi\": true, \"content\": { \"talkerId\": 5, \"content\": \"hello\" }",
            "OPEN_COMMON_TALK_DIALOG_UI {CameraTemplateId=0 Content=hello IsDialogShake=false IsDisableLip=false LipId=0 NeedWaitVoiceEnd=false NpcIdList={5} OverrideTalkerName= ShowItemId=0}|" + TalkEnds),
        ("TriggerDialogueOption", "\"closeUi\": true, \"options\": [{ \"content\": \"yes\" }, { \"content\": \"no\" }]",
            "OPEN_TALK_OPTIONS_BY_FLOW {IsAddExtraOption=false OptionContentList={yes no}}|CLOSE_TALK_OPTIONS"),
        ("TriggerQteClickOnce", "\"percentX\": 0.5, \"duration\": 0.5, \"uiStyle\": \"Loop\", \"icon\": \"a\"", "OPEN_CUTSCENE_QTE_CLICK_ONCE 6 (0.5 0.0) 0.5 1 a|DISPATCH_EVENT CutsceneQteFail 6"),
        ("TriggerQteClickMulti", "\"percentY\": 0.5, \"clickNum\": 3", "OPEN_CUTSCENE_QTE_CLICK_MULTI 6 0.0 0.5 3|DISPATCH_EVENT CutsceneQteFail 6"),
        ("TriggerQteLongPress", "\"pressTime\": 0.5", "OPEN_CUTSCENE_QTE_LONG_PRESS 6 0.0 0.0 0.5|DISPATCH_EVENT CutsceneQteFail 6"),
        ("TriggerQteSlide", "", "OPEN_CUTSCENE_QTE_SLIDE 6 0.0 0.0|DISPATCH_EVENT CutsceneQteFail 6"),
    ];

    /// <summary>They need people or a server, and are tried in the running game.</summary>
    static readonly string[] others = ["AIEvent", "ClientCreateNpc", "ClientCreateSceneObject", "ClientCreateZone", "ClientInteraction", "ClientRemoveNpc", "ClientRemoveSceneObject", "ClientRemoveZone",
        "NPCFacingPlayer", "NPCLookAtPlayer", "NpcAnimation", "NpcBubble", "PlayPathEffect", "SendClientAIEvent", "ServerLevelEvent", "StopPathEffect"];

    [Fact]
    public void Every_kind_does_its_work_and_ends()
    {
        // Both sides are sorted by ordinal value, so only membership counts. Distinct is needed
        // because kinds such as "FadeBlack" have several rows. A new kind without a row, or a row
        // whose kind is gone, fails here before a flow is run.
        Assert.Equal(FlowKinds.All(typeof(IEPFlowAction)).Select(kind => FlowKinds.NameOf(typeof(IEPFlowAction), kind)).Order(StringComparer.Ordinal),
            actions.Select(a => a.Kind).Concat(others).Distinct().Order(StringComparer.Ordinal));
        foreach (var (kind, members, expected) in actions)
        {
            // Set from inside the lambda, because During hands back the logged errors and not the
            // result of Run.
            var result = "";
            var errors = LoggedErrors.During(() => result = Run(kind, members, expected));
            // Kind and members stand on both sides so that a failure shows its row. Logged errors
            // are joined to the result, so a row such as "SetEndIndex", which expects nothing,
            // passes only if the log stayed empty as well.
            Assert.Equal($"{kind}({members}): {expected}", $"{kind}({members}): {result}{string.Join("\n", errors)}");
        }
        // Looks at what the rows leave behind together: an action that ignores zoom input must
        // have given it back once its flow has ended and been released.
        Assert.False(ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Zoom));
    }

    /// <summary>
    /// Here "expected" only tells which variable to read at the end; comparing is left to the
    /// caller.
    /// </summary>
    string Run(string kind, string members, string expected)
    {
        // The variables are declared by type alone, so "set" gives them their values before "act"
        // is entered. With two dollar signs only doubled braces are filled in, and single ones
        // stay JSON. The comma comes only with members: "Time" becomes { "is": "Time" }.
        var flow = files.Make($$"""
            { "is": "QJXEPFlow", "variables": { "b": "bool", "i": "int", "f": "float", "s": "string", "v": "vector3" }, "nodes": {
              "start": { "is": "Start", "endTrans": "set" },
              "set": { "is": "Action", "endTrans": "act", "actions": [
                { "is": "BoolOperator", "target": "$b", "value": true }, { "is": "IntOperator", "target": "$i", "value": 3 }, { "is": "FloatOperator", "target": "$f", "value": 2.5 },
                { "is": "StringOperator", "target": "$s", "value": "a" }, { "is": "Vector3Operator", "target": "$v", "position": [1, 2, 3] }] },
              "act": { "is": "Duration", "duration": 1, "endTransition": "end", "actions": [{ "is": "{{kind}}"{{(members == "" ? "" : ", " + members)}} }] },
              "end": { "is": "End", "endPortIndex": 1 } } }
            """);
        scripts.Take();
        // Play goes through "start" and "set" at once and enters "act", so the time that follows
        // counts for the tried action alone.
        flow.Play(true);
        // Two steps of 0.5 make up the second that "act" lasts. The TriggerTimer row, with an
        // interval of 0.5, expects two broadcasts in that time.
        flow.Update(0.5f);
        flow.Update(0.5f);
        Assert.Equal((kind, false, 1, false), (kind, flow.IsRunning, flow.endPort, flow.isFailEnd));
        // Taken before Release, so that what the release tells scripts does not count for the row;
        // the later Take throws that away.
        var heard = scripts.Take();
        // In "f=1" the second character is '=', so 'f' is looked up and gives 2, its place among
        // the declared variables. Other expectations, the empty one included, look up '-', get -1
        // and read no variable. The letters must keep the order of the declarations in the text.
        var named = "bifsv".IndexOf(expected.Length > 1 && expected[1] == '=' ? expected[0] : '-');
        // Only the added part is stripped: "v=(1, 8, 3)" loses its last bracket to Trim, then the
        // commas and the first bracket, which leaves "v=1 8 3". What scripts heard stays in front,
        // so a row about a variable also fails if they heard anything.
        if (named >= 0)
            heard += $"{expected[0]}={flow.GetVar<FlowVariable>(new VariableBool { variableRes = new() { index = named } })}".Trim('(', ')').Replace(",", "").Replace("(", "");
        flow.Release();
        scripts.Take();
        return heard;
    }
}
