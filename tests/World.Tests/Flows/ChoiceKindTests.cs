/*
 * Asks each kind of node, evaluator and condition what it decides. Ask puts a node into a small
 * flow, plays it without a single update and reads the port it ended at, where 1 and 2 belong to
 * the ends "one" and "two". Nodes are asked directly, evaluators through an Evaluator node that
 * turns yes into 1 and no into 2. Conditions are not played: their test reads the values they hand
 * over. For each family AssertAll compares the kinds tried with those FlowKinds finds.
 */
using Data.Tests;
using Orvex.ZGame;
using Weftwright.Logic;
using Zproto;

namespace World.Tests.Flows;

/// <summary>Each kind of node, evaluator and condition written as text, stored, read and asked which way a flow goes.</summary>
public sealed class ChoiceKindTests : IDisposable
{
    readonly Scene scene = new();
    readonly RecordedScripts scripts = new();
    readonly FlowText files = new();

    public ChoiceKindTests()
    {
        EPFlowCacheMgr.Instance.Reset();
        // Several evaluators look at this player: the gender answers the PlayerGender rows, the 1
        // CanFlow and the warehouse HasWarehouse. Changing an attribute here changes what those
        // rows must expect.
        Scene.Add<PlayerEnt>(EEntityType.EntChar, 1, 5, (EAttrType.AttrGender, (long)EGender.GenderMale), (EAttrType.AttrCanFlow, 1)).SetAttr(EAttrLocalType.EWarehouseId, 5L);
        // SubFlow rows lead here. The flow ends at port 7, which they look up in "endportArray":
        // in [5, 7] it is the second, so the second exit, "two", is taken. Without such an array
        // the outer flow waits.
        files["bin/flow/inner"] = FlowText.Build("""{ "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "end" }, "end": { "is": "End", "endPortIndex": 7 } } }""");
        // Loaded to its end now, because Ask reads the answer straight after Play and gives a
        // pending load no update in which to arrive.
        EPFlowCacheMgr.Instance.GetTemplateFlowAsync("bin/flow/inner", 1).GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        scripts.Dispose();
        scene.Dispose();
    }

    /// <summary>Comes to the end whose number says what the flow chose; 0 is the default end, -1 means that it waits.</summary>
    int Ask(string node, string variables = "")
    {
        // "set" makes $i 3 and $b true before "asked" is reached, and rows rely on both values.
        // The node comes as bare members, since the braces around it are written here.
        var flow = files.Make($$"""
            { "is": "QJXEPFlow", "variables": { "i": "int", "b": "bool", "l": "objectlist" }, "nodes": { "start": { "is": "Start", "endTrans": "set" },
              "set": { "is": "Action", "endTrans": "asked", "actions": [{ "is": "IntOperator", "target": "$i", "value": 3 }, { "is": "BoolOperator", "target": "$b", "value": true }] },
              "asked": { {{node}} },
              "one": { "is": "End", "endPortIndex": 1 }, "two": { "is": "End", "endPortIndex": 2 }, "default": { "is": "DefaultEnd" } } }
            """);
        flow.Play(true);
        // Read before Release. A flow that still runs has reached no end, so -1 stands both for a
        // node that waits and for one that finds no fitting exit.
        var port = flow.IsRunning ? -1 : flow.endPort;
        flow.Release();
        return port;
    }

    /// <summary>
    /// SectionSwitch takes 0, 3 and 5 as borders: 3 belongs to the section it begins, 5 still to
    /// the last, 6 to none. The draws are certain, as Random has one exit and RandomProb weighs
    /// "one" with 0 and "two" with 3. In ConditionSelector the inverted condition of priority 1 is
    /// passed over, and of the others 2 goes before 3, which leads to "two". Loop has an empty list
    /// and goes straight to its next exit.
    /// </summary>
    static readonly (string Kind, string Members, int Port)[] nodes =
    [
        ("", "", -1),
        ("End", "\"endPortIndex\": 9", 9),
        ("DefaultEnd", "\"endPortIndex\": 9", 9),
        ("Action", "\"endTrans\": \"two\"", 2),
        ("Duration", "\"endTransition\": \"two\"", 2),
        ("Duration", "\"duration\": 1", -1),
        ("Evaluator", "\"trueTransition\": \"one\", \"falseTransition\": \"two\", \"evaluators\": [{ \"is\": \"Bool\", \"varBool\": \"$b\", \"inverte\": true }]", 2),
        ("Evaluator", "\"trueTransition\": \"one\", \"falseTransition\": \"two\"", 1),
        // ((yes or no) and no): without precedence.
        ("Evaluator", "\"trueTransition\": \"one\", \"falseTransition\": \"two\", \"evaluators\": [{ \"is\": \"Bool\", \"varBool\": \"$b\" }, { \"is\": \"TaskOr\", \"combine\": \"Or\" }, { \"is\": \"TaskOr\" }]", 2),
        ("ConditionSelector", "\"conditions\": [{ \"is\": \"\", \"type\": 9999, \"invert\": true }, { \"is\": \"\", \"type\": 9999 }, { \"is\": \"\", \"type\": 9999 }], \"priorities\": [1, 3, 2], \"trans\": [null, \"one\", \"two\"]", 2),
        ("Switch", "\"switchVar\": \"$i\", \"intUnites\": [5, \"$i\"], \"trans\": [\"one\", \"two\"]", 2),
        ("Switch", "\"switchVar\": \"$i\", \"intUnites\": [5], \"trans\": [\"one\"]", -1),
        ("SectionSwitch", "\"switchVar\": \"$i\", \"sections\": [0, 3, 5], \"trans\": [\"one\", \"two\"]", 2),
        ("SectionSwitch", "\"switchVar\": 5, \"sections\": [0, 3, 5], \"trans\": [\"one\", \"two\"]", 2),
        ("SectionSwitch", "\"switchVar\": 6, \"sections\": [0, 3, 5], \"trans\": [\"one\", \"two\"]", -1),
        ("Random", "\"trans\": [\"two\"]", 2),
        ("Random", "", -1),
        ("RandomProb", "\"probability\": [0, \"$i\"], \"trans\": [\"one\", \"two\"]", 2),
        ("Loop", "\"variableList\": \"$l\", \"loopTransition\": \"one\", \"nextTransition\": \"two\"", 2),
        ("SubFlow", "\"subFlowId\": 7, \"endportArray\": [5, 7], \"trans\": [\"one\", \"two\"]", 2),
        ("SubFlow", "\"subFlowPath\": \"Assets/Resources/bin/flow/inner\", \"endportArray\": [7], \"trans\": [\"one\"]", 1),
        ("SubFlow", "\"subFlowPath\": \"bin/flow/inner\"", -1),
        ("Listener", "\"watchEvent\": \"Skip1\", \"trueTransition\": \"two\"", 2),
        ("Cutscene", "\"cutsceneId\": 1, \"trans\": [\"two\"]", 2),
        ("CutDialogue", "\"endTran\": \"two\"", 2),
        ("ConfrontationOption", "\"options\": [{ \"endTran\": \"two\" }]", -1),
        ("ConfrontationOption", "", 0),
        ("Bubble", "\"endTran\": \"two\"", 2),
        ("Task", "\"subFlowPath\": \"none\"", -1),
        ("TaskRef", "", -1),
        ("TaskGiveUp", "", -1),
        ("TaskEvaluator", "\"trueTransition\": \"one\", \"falseTransition\": \"two\"", 2),
    ];

    /// <summary>Those that come with talks and quests have tests of their own.</summary>
    static readonly string[] stories = ["Dialogue", "DialogueOption", "ModelDialogue", "SubFlowTask", "TaskAutoStep", "TaskStep"];

    [Fact]
    public void Every_kind_of_node_chooses_its_exit()
    {
        // "Start" has no row because each flow that Ask builds begins with one.
        AssertAll(typeof(IEPFlowNode), nodes.Select(n => n.Kind).Append("Start").Concat(stories));
        // Kind and members are repeated on both sides only to name the row in a failure.
        foreach (var (kind, members, port) in nodes)
            Assert.Equal((kind, members, port), (kind, members, Ask($"\"is\": \"{kind}\"{Add(members)}")));
    }

    /// <summary>
    /// Compare is given no left side: it comes out greater than -1 and unequal to 0.0000001, so
    /// equality allows no difference of that size. TimeElapsed is at most 0 because Ask never
    /// updates the flow. The PlayerTalent rows depend on the script that the test runs first.
    /// </summary>
    static readonly (string Kind, string Members, bool Answer)[] evaluators =
    [
        ("", "", false),
        ("Bool", "\"varBool\": \"$b\"", true),
        ("Compare", "\"operate\": \"Greater\", \"rhs\": -1", true),
        ("Compare", "\"operate\": \"Equal\", \"rhs\": 0.0000001", false),
        ("TimeElapsed", "\"operate\": \"LessEqual\", \"rhs\": 0", true),
        ("TriggerCount", "", false),
        ("TriggerEffectCount", "", false),
        ("WithParam", "", false),
        ("TaskAnd", "", false),
        ("TaskOr", "", false),
        ("CanFlow", "", true),
        ("HasWarehouse", "", true),
        ("PlayerGender", "\"gender\": \"GenderMale\"", true),
        ("PlayerGender", "\"gender\": \"GenderFemale\"", false),
        ("PlayerTalent", "\"talent\": 3", true),
        ("PlayerTalent", "\"talent\": 4", false),
        ("PlayerSkill", "\"id\": 5", false),
        ("FashionCheck", "", true),
        ("FashionCheck", "\"maleFashionIds\": [1]", false),
        ("CanReceiveFreightAward", "", false),
        ("TaskAccessLimitTime", "", false),
        ("TaskLimitTimer", "", false),
        ("TaskLimitInZone", "", false),
        ("TaskLimitNotInZone", "", false),
        ("TaskStepLimit", "", false),
        ("TaskStepLimitTime", "\"time\": 5", false),
        ("TaskStepLimitDeath", "", false),
        ("TaskStepLimitScene", "\"sceneId\": 5", false),
        ("TaskStepLimitVisualLayer", "\"visualLayerId\": 5", false),
        ("TargetKillMonster", "\"monsterIDList\": [1]", false),
        ("TargetInvolveKillMonster", "\"monsterIDList\": [1]", false),
        ("TargetKillMonsterNum", "\"monsterTagList\": [1]", false),
    ];

    /// <summary>
    /// Kinds derived from EPFlowEvaluatorTarget are added from FlowKinds without members and must
    /// answer no, except those with a row of their own. A new target is therefore tried by itself,
    /// while another new evaluator needs a row or fails the comparison of kinds.
    /// </summary>
    [Fact]
    public void Every_kind_of_evaluator_answers()
    {
        // Targets of quests are met when scripts say so.
        var all = evaluators.Concat(FlowKinds.All(typeof(IEPFlowEvaluator)).Where(kind => kind.IsAssignableTo(typeof(EPFlowEvaluatorTarget)))
            .Select(kind => (Kind: FlowKinds.NameOf(typeof(IEPFlowEvaluator), kind), Members: "", Answer: false)).ExceptBy(evaluators.Select(e => e.Kind), e => e.Kind)).ToArray();
        AssertAll(typeof(IEPFlowEvaluator), all.Select(e => e.Kind));
        // The script reports 3 as the current tag, so talent 3 is a yes and 4 a no. For another
        // name than 'talent_data' Get returns false.
        scripts.Run("Z = { DataMgr = { Get = function(name) return name == 'talent_data' and { GetCurTagId = function(self) return 3 end } end } }");
        foreach (var (kind, members, answer) in all)
        {
            var port = 0;
            var errors = LoggedErrors.During(() => port = Ask($$""" "is": "Evaluator", "trueTransition": "one", "falseTransition": "two", "evaluators": [{ "is": "{{kind}}"{{Add(members)}} }] """));
            // Yes must come out as port 1 and no as port 2. The empty text at the end demands that
            // nothing was logged, so a no that comes from a failure does not pass.
            Assert.Equal((kind, members, answer ? 1 : 2, ""), (kind, members, port, string.Join('\n', errors)));
        }
    }

    [Fact]
    public void A_talent_script_that_fails_is_a_no()
    {
        // Here Get itself raises an error. It has to be logged exactly once, and the flow must
        // still go on to "two" instead of stopping.
        scripts.Run("Z = { DataMgr = { Get = function() error('broken') end } }");
        Assert.Single(LoggedErrors.During(() => Assert.Equal(2, Ask("\"is\": \"Evaluator\", \"trueTransition\": \"one\", \"falseTransition\": \"two\", \"evaluators\": [{ \"is\": \"PlayerTalent\" }]"))));
    }

    /// <summary>
    /// The first value is "type", 7 throughout, and the members follow in a fixed order with enums
    /// as numbers: task 1, step 2 and "QuestStepFail" give [7, 1, 2, 2]. The kind without members
    /// hands over its type alone.
    /// </summary>
    [Fact]
    public void Conditions_hand_their_values_to_those_of_the_game()
    {
        (string Kind, string Members, int[] Values)[] conditions =
        [
            ("", "", [7]),
            ("Level", "\"minLevel\": 1, \"maxLevel\": 2", [7, 1, 2]),
            ("DayTime", "\"startTime\": 1, \"endTime\": 2", [7, 1, 2]),
            ("LifeProfessionLevel", "\"lifeProfessionId\": 1, \"level\": 2", [7, 1, 2]),
            ("TaskState", "\"taskId\": 1, \"state\": \"Finish\"", [7, 1, 2]),
            ("TaskStepState", "\"taskId\": 1, \"taskStepId\": 2, \"taskStepState\": \"QuestStepFail\"", [7, 1, 2, 2]),
        ];
        AssertAll(typeof(IEPFlowCondition), conditions.Select(c => c.Kind));
        foreach (var (kind, members, values) in conditions)
        {
            var flow = files.Make($$"""
                { "is": "QJXEPFlow", "nodes": { "start": { "is": "Start" }, "ask": { "is": "ConditionSelector", "conditions": [{ "is": "{{kind}}", "type": 7{{Add(members)}} }] } } }
                """);
            // The flow is only read, not played, so "start" needs no exit and the node is found by
            // its class.
            var node = flow.flowRes!.nodes!.OfType<EPFlowNodeConditionSelector>().Single();
            Assert.Equal(values, ((EPFlowCondition)node.conditionSelectorRes!.conditions![0]).GetConditionArray());
        }
    }

    /// <summary>
    /// Puts the comma in front only if something follows, so that a row without members still gives
    /// valid JSON.
    /// </summary>
    static string Add(string members) => members == "" ? "" : ", " + members;

    /// <summary>
    /// Sorting both sides leaves only membership to compare, and Distinct lets a kind have several
    /// rows. A kind that nobody tried fails as surely as a tried name that no longer exists.
    /// </summary>
    static void AssertAll(Type family, IEnumerable<string> tried) =>
        Assert.Equal(FlowKinds.All(family).Select(kind => FlowKinds.NameOf(family, kind)).Order(StringComparer.Ordinal), tried.Distinct().Order(StringComparer.Ordinal));
}
