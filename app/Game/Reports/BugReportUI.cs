/*
 * Runs the bug report form. Awake binds the controls and their listeners, InitUI then resets them
 * for one report and picks the layout for testers or players, and Update decides whether
 * submitting is possible and hands the pointer to the painting. BtnSubmitClick gathers the fields
 * and the marked picture into a Form, sends it, and closes the form when the reply brings no
 * error. InitUI uses the bound controls, so Awake has to run before it.
 */
using Halvor;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Orvex.BugReport;

/// <summary>The form that testers fill in. Players' builds show only its title and text, to whoever opens it there.</summary>
public sealed partial class BugReportUI : VeltBehaviour
{
    const string View = "Buttons_Type2/View/", Choose = "请选择";

    static readonly string[] mPriorityTypeNames = ["普通", "高", "紧急"];

    RawImage RawImg = null!;
    SdfInputField InputTheme = null!, InputContent = null!, InputExpectFixer = null!, InputExpectResult = null!, InputExpectTime = null!, InputExpectCC = null!;
    SdfDropdown DDPipelineType = null!, DDPriorityType = null!;
    Toggle ToggleOnlySubmitLog = null!;
    Button BtnClean = null!, BtnSubmit = null!, BtnClose = null!;
    SdfText TxtInner = null!, TxtOuter = null!;

    /// <summary>
    /// The first two are false as long as a choice is still to be made; the last is true from a
    /// submission until its reply or the next InitUI.
    /// </summary>
    bool mDDPipelineDefaultSelect, mDDPriorityDefaultSelect, mSubmiting;

    /// <summary>Counts openings: a reply to an earlier form says nothing of this one.</summary>
    int opened;
    string mEnv = "";

    /// <summary>
    /// Empty before the first reply and after one without an error. A reply to an earlier opening
    /// leaves it unchanged.
    /// </summary>
    internal string mError { get; private set; } = "";

    static BugReportManager Manager => BugReportManager.Instance!;

    protected override void Awake()
    {
        Bind(out RawImg, "RawImage");
        Bind(out InputTheme, View + "Theme/Input");
        Bind(out DDPipelineType, View + "PipelineType/Dropdown");
        Bind(out DDPriorityType, View + "PriorityType/Dropdown");
        Bind(out InputContent, View + "Content/Input");
        Bind(out InputExpectFixer, View + "ExpectFixer/Input");
        Bind(out InputExpectResult, View + "ExpectResult/Input");
        Bind(out InputExpectTime, View + "ExpectTime/Input");
        Bind(out InputExpectCC, View + "CC/Input");
        Bind(out ToggleOnlySubmitLog, View + "OnlySubmitLog/Toggle");
        Bind(out BtnClean, "CleanButton");
        Bind(out BtnSubmit, View + "Btns/Submit");
        Bind(out BtnClose, View + "Btns/Close");
        Bind(out TxtInner, View + "Tips/InnerText");
        Bind(out TxtOuter, View + "Tips/OuterText");
        BtnClean.OnClick.AddListener(Clean);
        BtnSubmit.OnClick.AddListener(BtnSubmitClick);
        BtnClose.OnClick.AddListener(Close);
        // Only a change that notifies counts as a choice, which is why Begin sets its value
        // without notifying.
        DDPipelineType.OnValueChanged.AddListener(_ => mDDPipelineDefaultSelect = true);
        DDPriorityType.OnValueChanged.AddListener(_ => mDDPriorityDefaultSelect = true);
        // Leaves the list empty, which is how InitUI knows that it still has to fill it from the
        // manager.
        DDPipelineType.Options.Clear();
        DDPriorityType.Options = OptionsOf(mPriorityTypeNames);
    }

    /// <summary>
    /// Throws when the path or the component is missing, so that a changed template fails in Awake
    /// with the path in the message, not later at some use of a null control.
    /// </summary>
    void Bind<T>(out T part, string path) where T : Component =>
        part = Transform.Find(path)?.Scenode.GetComponent<T>() ?? throw new InvalidDataException($"tmplets/BugReport has no {typeof(T).Name} at {path}");

    static List<OptionData> OptionsOf(IEnumerable<string> names) => [.. names.Select(name => new OptionData { Text = name })];

    /// <param name="tex">belongs to the form from now on</param>
    public void InitUI(Texture2D tex, string defaultContent, string env)
    {
        opened++;
        // Filled at the first opening; later ones keep the options they find.
        if (DDPipelineType.Options.Count == 0)
            DDPipelineType.Options = OptionsOf(Manager.PipelineTypeNames);
        foreach (var field in (ReadOnlySpan<SdfInputField>)[InputTheme, InputContent, InputExpectResult, InputExpectTime, InputExpectFixer, InputExpectCC])
            field.text = defaultContent;
        mEnv = env;
        ToggleOnlySubmitLog.IsOn = mSubmiting = false;
        ShowPicture(tex);
        var isInner = BugReportManager.Inner;
        // The options must be in place by now, because Begin counts them. Players do not see the
        // dropdowns, so theirs stand at the first option and count as chosen.
        Begin(DDPipelineType, isInner);
        Begin(DDPriorityType, isInner);
        (mDDPipelineDefaultSelect, mDDPriorityDefaultSelect) = (!isInner, !isInner);
        // The parent is the whole row, such as Theme, so whatever else lies in it comes and goes
        // with the input.
        InputTheme.Transform.Parent!.Scenode.SetActive(!isInner);
        foreach (var part in (ReadOnlySpan<Component>)[DDPipelineType, DDPriorityType, InputExpectFixer, InputExpectResult, InputExpectTime, InputExpectCC, ToggleOnlySubmitLog])
            part.Transform.Parent!.Scenode.SetActive(isInner);
        TxtInner.Scenode.SetActive(isInner);
        TxtOuter.Scenode.SetActive(!isInner);
    }

    /// <summary>Testers have to choose: one past the last option stands for nothing.</summary>
    static void Begin(SdfDropdown choice, bool isOpen)
    {
        // The extra option exists only while the value is set, so that the index is a valid one at
        // that moment. With three priorities it stands at index 3; once it is removed, Value 3 is
        // no longer below Count 3, and CheckSubmit takes that for no choice.
        choice.Options.Add(new() { Text = Choose });
        choice.SetValueWithoutNotify(isOpen ? choice.Options.Count - 1 : 0);
        choice.Options.RemoveAt(choice.Options.Count - 1);
    }

    // Letters are for the form alone, and the pointer is there.
    protected override void OnEnable() => TakeInput(true);

    protected override void OnDisable() => TakeInput(false);

    static void TakeInput(bool on)
    {
        // The senses are opposite: form on means game input off. OnDisable passes the same
        // sources, so it takes back just what OnEnable asked for.
        ZInputManager.Instance.EnableInput(!on, EInputMgrEableSource.FadeWindow);
        ZMouseManager.Instance.SetMouseVisibleSource(EMouseLockSource.UI, on);
    }

    protected override void Update()
    {
        BtnSubmit.Interactable = CheckSubmit();
        ToggleOnlySubmitLog.Transform.GetChild(0).Scenode.SetActive(ToggleOnlySubmitLog.IsOn);
        // Written again each frame until the dropdown reports a change, since no option carries
        // this text.
        if (!mDDPipelineDefaultSelect && DDPipelineType.CaptionText is { } type)
            type.text = Choose;
        if (!mDDPriorityDefaultSelect && DDPriorityType.CaptionText is { } priority)
            priority.text = Choose;
        // Closing drops the picture, so nothing is drawn in that frame.
        if (Input.GetKeyDown(KeyCode.Escape))
            Close();
        else
            DrawWithPointer();
    }

    /// <summary>
    /// A report of logs alone needs no text. Any other needs content, and besides that both choices
    /// from a tester or a title from a player. A tester with three priorities passes with a value
    /// from 0 to 2 and fails with 3.
    /// </summary>
    public bool CheckSubmit() => ToggleOnlySubmitLog.IsOn || InputContent.text != "" && (BugReportManager.Inner
        ? DDPipelineType.Value < DDPipelineType.Options.Count && DDPriorityType.Value < DDPriorityType.Options.Count : InputTheme.text != "");

    /// <summary>
    /// Does not cancel a submission under way. If its reply comes before the next opening, this may
    /// run a second time, when the picture is already gone.
    /// </summary>
    public void Close()
    {
        Scenode.SetActive(false);
        DropPicture();
        mDDPipelineDefaultSelect = mDDPriorityDefaultSelect = false;
    }

    protected override void OnDestroy() => DropPicture();

    void BtnSubmitClick()
    {
        // CheckSubmit does not look at this flag, so the button stays clickable and this test is
        // what stops a second sending.
        if (mSubmiting)
            return;
        mSubmiting = true;
        var form = opened;
        // The picture is copied at the click, so later strokes do not get into the report.
        BugReport.Submit(Fill(CopyPicture()), error =>
        {
            // Comes before the test of the opening, so that late replies count here too.
            Manager.UpdateSendCD();
            // Sent from opening 1 and answered during opening 2, a reply must not close the new
            // form or free its submit button.
            if (form != opened)
                return;
            (mError, mSubmiting) = (error ?? "", false);
            if (mError == "")
                Close();
        });
    }

    Form Fill(Texture2D picture)
    {
        var player = ZEntityMgr.Instance.PlayerEnt;
        // Without a player the positions are defaults and the ids below are 0, but the report
        // still goes out.
        var (pos, serverPos) = (player?.GetAttrGoPosition() ?? default, player?.GetAttrPos() ?? default);
        var form = BugReport.GetDefaultForm();
        form.screenShot = picture;
        form.username = $"{SystemInfo.DeviceName}  uuid:{player?.Uuid ?? 0}  charid:{player?.PureComponents.Get<CharDataComponent>().Data?.CharId ?? 0}";
        form.description = $"{InputContent.text}\npos:{BugReport.PlaceOf(pos)}\nserverPos:{BugReport.PlaceOf(serverPos)}{GetSceneInfo()} \n视野层级id:{player?.GetAttr<int>(Zproto.EAttrType.AttrVisualLayerUid) ?? 0}";
        // The wished fixer has no member of its own in Form, so the name is appended to the
        // expected result.
        form.expectResult = InputExpectResult.text + (InputExpectFixer.text == "" ? "" : "【期望处理人】 " + InputExpectFixer.text);
        (form.cc, form.expectTime, form.environment, form.onlySubmitLog) = (InputExpectCC.text, InputExpectTime.text, mEnv, ToggleOnlySubmitLog.IsOn);
        // Has to come before the lookups below: a tester may send logs without choosing, and the
        // dropdown value is then one past the end of the names.
        if (form.onlySubmitLog)
            return form;
        form.pipelineType = BugReportManager.Inner ? Manager.PipelineTypeNames[DDPipelineType.Value] : InputTheme.text;
        form.priorityType = mPriorityTypeNames[DDPriorityType.Value];
        // There may be fewer QA names than pipeline types; beyond them the members stay as
        // GetDefaultForm set them. PipelineQANamesZH must be at least as long as PipelineQANames,
        // since only the latter is measured. For players the value is 0.
        if (DDPipelineType.Value < Manager.PipelineQANames.Count)
            (form.pipelineQA, form.pipelineQAzh) = (Manager.PipelineQANames[DDPipelineType.Value], Manager.PipelineQANamesZH[DDPipelineType.Value]);
        return form;
    }

    /// <summary>
    /// Says as much as the tables know: the id, then the name, then the scene file. Scene 7 named
    /// Harbour with the file maps/dock.bin ends in "7 Harbour(dock)"; without a row for the scene,
    /// only the id remains.
    /// </summary>
    static string GetSceneInfo()
    {
        var id = SceneMgr.Instance.SceneId;
        var text = $"\n场景信息:{id} ";
        if (!SceneTableBase.Rows.TryGetValue(id, out var scene, false))
            return text;
        text += scene.Name;
        return SceneResourceTableBase.Rows.TryGetValue(scene.SceneResourceId, out var resource, false) ? $"{text}({Path.GetFileNameWithoutExtension(resource.SceneFile)})" : text;
    }
}
