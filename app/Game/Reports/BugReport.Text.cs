/*
 * Collects the state of the game as text for a report. GetDefaultForm joins the parts in a fixed
 * order: versions, player, buffs, ignored input, input mode, open screens and at the end the kept
 * errors. The public parts can also be called alone, and those that need a player or the scripts
 * return an empty string without them. AppendIgnored and Function2 show the same counts, by mask
 * and by source.
 */
using System.Globalization;
using System.Text;
using DAraz.Pool.Collections;
using Orvex.Core;
using Orvex.Utility;
using Orvex.Version;
using Orvex.ZGame;
using Orvex.ZInput;
using Orvex.ZUi;
using Zproto;

namespace Orvex.BugReport;

// How the game is doing, for whoever reads the report.
partial class BugReport
{
    const int CommitLength = 7;
    const string IgnoreLine = "================IgnoreDatas";

    /// <summary>
    /// Shared by the calls of GetDefaultForm, which clears it first, so two of them must not run at
    /// the same time. The other methods build their text in builders of their own.
    /// </summary>
    static readonly StringBuilder sb = new();

    /// <summary>By the number of the type: what can be ignored, and who asks for it.</summary>
    static readonly (Type Masks, Type? Sources)[] ignoreNames =
    [
        (typeof(EInputMask), typeof(EIgnoreMaskSource)), (typeof(EBattleUIMask), typeof(EIgnoreMaskSource)), (typeof(EUiLayer), typeof(EIgnoreMaskSource)),
        (typeof(EInputMgrEableSource), null),
    ];

    public static Form GetDefaultForm()
    {
        sb.Clear();
        sb.Append("========version info ========\n").Append(createAllRepositoryInfo()).Append('\n')
            .Append("ServerAddr:").Append(GameContext.ServerAddr).Append('\n')
            .Append("AppVersion:").Append(GameContext.AppVersion).Append("AppBuildNumber:").Append(GameContext.AppBuildNumber)
            .Append("Version:").Append(GameContext.Version)
            .Append("CSharpVersion:").Append(GameContext.KodelVersion).Append("CSharpBuildNumber:").Append(GameContext.KodelBuildNumber)
            .Append("ResVersion:").Append(GameContext.ResourceVersion).Append("ResBuildNumber:").Append(GameContext.ResourceBuildNumber)
            .Append("ResPatchVersion:").Append(GameContext.ResourcePatchVersion).Append("ResPatchBuildNumber:").Append(GameContext.ResourcePatchBuildNumber).Append('\n')
            .Append(GetPlayerInfo()).Append("\n================\n").Append(GetBuffInfo()).Append(GetIgnoreDatas()).Append(GetInputDatas()).Append(GetUIViewNames()).Append('\n');
        // The lambda can be static because sb is a static field. Times are written with the
        // invariant culture, so the separators are the same on every machine.
        Errors.Read(static log => sb.Append('[').Append(log.logType).Append(']').Append(log.condition).Append('\n').Append(log.stackTrace)
            .Append(log.time.ToString("yyyy/MM/dd HH:mm:ss.fff", CultureInfo.InvariantCulture)).Append("\n\n"));
        // With several handlers on GetVersionEvent the text of the last one counts; without a
        // handler the version is empty.
        return new() { version = GetVersionEvent?.Invoke() ?? "", environment = Environment, trackback = sb.ToString() };
    }

    public static string GetPlayerInfo()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return "";
        var text = $"服务器状态: {(EActorState)player.GetAttrState()}\n本地状态: {(EActorState)player.GetLocalAttrState()}\n职业：{player.GetAttr<int>(EAttrType.AttrProfessionId)}\n";
        // Fails as soon as the manager, its camera or its machine is null; the player's lines are
        // then returned without the camera.
        if (CameraManager.Instance is not { MainCamera: { } camera, Machine: { } machine })
            return text;
        // Each template id brings its own comma, so the ids 3 and 7 give "3,7,".
        return text + $"相机：状态={machine.CurrentState}={PlaceOf(camera.Transform.Position)} 模板列表={string.Concat(machine.Current.RuntimeTemplateDict.Keys.Select(id => id + ","))}";
    }

    public static string GetBuffInfo()
    {
        if (ZEntityMgr.Instance.PlayerEnt is not { } player)
            return "";
        var text = new StringBuilder("---------------buff begin---------------\n");
        // Without a buff list the begin and end lines still appear, with nothing between them.
        if (player.GetAttr<ZList<BuffItem>?>(EAttrLocalType.ENowBuffList) is { } buffs)
            foreach (var buff in buffs)
                text.Append($"id={buff.BuffBaseId} | uuid={buff.BuffUuid} | duration={buff.Duration} | fire={buff.FireUuid} | source={buff.FightSource}\n");
        return text.Append("---------------buff end---------------\n").ToString();
    }

    public static string GetIgnoreDatas()
    {
        var text = new StringBuilder(IgnoreLine).Append('\n');
        var datas = ZIgnoreMgr.Instance.Datas;
        for (var type = 0; type < datas.Count; type++)
        {
            // The position in Datas is the number of the type, so a new type needs its row in
            // ignoreNames at the same place; otherwise the index throws.
            var (masks, sources) = ignoreNames[type];
            // Names are looked up by position, so they fit the counts only while the values of
            // these enums run from 0 without a gap. A type without a source enum gets a single
            // name, and only its first count can be shown.
            AppendIgnored(text, datas[type], Enum.GetNames(masks), sources == null ? ["InputMgrEnable"] : Enum.GetNames(sources));
        }
        return text.Append(IgnoreLine).Append('\n').ToString();
    }

    internal static void AppendIgnored(StringBuilder text, ZIgnoreData data, string[] masks, string[] sources)
    {
        // Lists the numbers of the bits that are set: a Flag of 5, binary 101, gives "Flag:
        // [0,2]".
        text.Append("Flag: [").AppendJoin(',', Enumerable.Range(0, ZIgnoreData.MaskNum).Where(bit => (data.Flag >> bit & 1) != 0)).Append("]\nData:\n");
        for (var mask = 0; mask < masks.Length && mask < ZIgnoreData.MaskNum; mask++)
        {
            var counts = data.CountsOf(mask);
            // Masks that nobody blocks get no line, which keeps the report short.
            if (!counts.ContainsAnyExcept(0))
                continue;
            text.Append("  ").Append(masks[mask]).Append(':');
            // Stops at the shorter of the two, so a count without a name is left out. With the
            // sources A, B, C and the counts 0, 2, 1 the line ends in " B=2 C=1".
            for (var source = 0; source < counts.Length && source < sources.Length; source++)
                if (counts[source] != 0)
                    text.Append($" {sources[source]}={counts[source]}");
            text.Append('\n');
        }
        text.Append('\n');
    }

    /// <summary>The same counts the other way round: what each source blocks.</summary>
    internal static void Function2(StringBuilder text, ZIgnoreData data, string[] masks, string[] sources)
    {
        text.Append("Data:\n");
        for (var source = 0; source < sources.Length; source++)
        {
            // Collected first, so that a source that blocks nothing leaves no line. Each entry
            // brings its leading space: source A with 2 on mask M and 1 on mask N gives "  A: M,2
            // N,1".
            var line = "";
            for (var mask = 0; mask < masks.Length && mask < ZIgnoreData.MaskNum; mask++)
                if (data.CountsOf(mask) is var counts && source < counts.Length && counts[source] != 0)
                    line += $" {masks[mask]},{counts[source]}";
            if (line.Length > 0)
                text.Append($"  {sources[source]}:{line}\n");
        }
    }

    public static string GetInputDatas() =>
        $"-------------- InputDatas --------------------\nInputMode: {ZInputMapModeMgr.Instance.InputMode}\nInpoutEnabled: {ZInputManager.Instance.Enabled}\n";

    /// <summary>Screens are scripts, who know which are open.</summary>
    public static string GetUIViewNames()
    {
        // The scripts may not be running yet, or not any more; the report then goes without the
        // screens.
        if (!LuaClient.Instance || LuaClient.GetMainState() is not { } state)
            return "";
        // Both are handles to script objects and are disposed at the end of the method.
        using var views = state.GetTable("Z.UIMgr");
        using var names = views?.Get<VeltEngine.Lua.LuaFunction>("GetAllActiveViewNames");
        // The table is passed as the first argument, the self of a Lua method. It cannot be null
        // here, since names was read from it.
        return names == null ? "" : $"-------------- UIViewNames --------------------\n{names.Invoke<VeltEngine.Lua.LuaTable, string>(views!)}\n";
    }

    /// <summary>What the installed package and the downloaded resources were built from.</summary>
    public static string createAllRepositoryInfo()
    {
        var (installed, current) = RepositoryVersion.ReadPackages();
        // Describe starts with a line break, which the first block needs after the resource
        // version. The second block follows a line break already, so [1..] cuts it off.
        return $"app: {GameContext.Version}\nres: {GameContext.ResVersion}" + Describe(installed, "base-pack") + "\n------\n" + (current == null ? "" : Describe(current, "current")[1..]);

        static string Describe(PackageInfoJson? package, string name) =>
            $"\nclient-{name}: {Revision(package?.orvex_client)}\nart-{name}: {Revision(package?.orvex_art)}\nconfig-{name}: {Revision(package?.orvex_config)}";

        // A missing package or entry leaves branch and commit empty, so only the two spaces
        // remain.
        static string Revision(RepositoryInfo? info) => $"{info?.branch}  {Short(info?.commit ?? "")}";
    }

    /// <summary>Branch and revision of a folder that somebody works in.</summary>
    public static string getCurBranchInfo(string workspace) =>
        GitUtil.ProcessCommandGit(workspace, GitUtil.COMMAND_GIT_CUR_BRANCH) + "  " + Short(GitUtil.ProcessCommandGit(workspace, GitUtil.COMMAND_GIT_CUR_COMMIT));

    /// <summary>
    /// The invariant culture keeps the decimal point, so the commas only part the coordinates:
    /// (1.50, 2.00, -3.25).
    /// </summary>
    internal static string PlaceOf(Vector3 place) => string.Create(CultureInfo.InvariantCulture, $"({place.X:F2}, {place.Y:F2}, {place.Z:F2})");

    /// <summary>
    /// Min keeps the range within a shorter text: "0123456789" becomes "0123456", while "abc" and
    /// an empty text stay as they are.
    /// </summary>
    static string Short(string commit) => commit[..Math.Min(commit.Length, CommitLength)];
}
