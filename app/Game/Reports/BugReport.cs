using VeltEngine;

namespace Orvex.BugReport;

/// <summary>Takes a picture of the screen, tells how the game is doing, and sends both with what somebody writes about it.</summary>
public static partial class BugReport
{
    const int Cooling = 100000;

    static readonly Lazy<ErrorLog> errors = new(() =>
    {
        var log = new ErrorLog(mLogCount);
        Application.LogReceivedThreaded += log.Add;
        return log;
    });

    static int mLogCount;
    static string mURI = "";
    static bool mInited;

    /// <summary>Tell more about the build and the machine, where somebody knows it.</summary>
    public static event Func<string>? GetVersionEvent, GetEnvironmentEvent;

    internal static ErrorLog Errors => errors.Value;

    internal static string Environment => GetEnvironmentEvent?.Invoke() ?? "";

    /// <param name="logCount">how many errors are kept</param>
    public static void Init(string uri, int logCount)
    {
        (mURI, mLogCount, mInited) = (uri, logCount, true);
        _ = Errors;
    }

    internal static BugReportUI? mUI;

    /// <summary>The testers' form is open.</summary>
    public static bool UIIsShow => mUI is { } form && form && form.Scenode.ActiveSelf;

    /// <summary>Opens the testers' form with a picture, which belongs to it from now on.</summary>
    public static void ShowUI(Texture2D tex)
    {
        if (mUI is null || !mUI)
        {
            var screen = VeltObject.Instantiate(BuiltIn.Load<Scenode>("tmplets/BugReport")!);
            VeltObject.DontDestroyOnLoad(screen);
            mUI = screen.AddComponent<BugReportUI>();
        }
        mUI.Scenode.SetActive(true);
        if (BugReportManager.Instance is { InitConfig: false } manager)
            manager.InitBugReportConfig();
        mUI.InitUI(tex, "", Environment);
    }

    /// <summary>Gives a picture of the whole screen, which belongs to the caller. Not while another report is written, nor soon after one.</summary>
    /// <param name="loadEndCB">without it the testers' form opens</param>
    public static void CaptureScreenAndShowUI(Action<Texture2D>? loadEndCB)
    {
        if (!mInited || UIIsShow)
            return;
        if (BugReportManager.Instance?.CheckSendCD() == false)
            CallLuaBridge.ShowTips(Cooling, null);
        else
            Capture(loadEndCB).Forget();
    }

    static async VeltTask Capture(Action<Texture2D>? done)
    {
        // By then the present frame is drawn as a whole.
        await VeltTask.NextFrame(FramePhase.Initialization);
        var picture = new Texture2D(Screen.Width, Screen.Height, TextureFormat.RGBA32, false) { Name = "Report" };
        picture.ReadPixels(new(0, 0, Screen.Width, Screen.Height), 0, 0);
        foreach (ref var pixel in picture.GetPixels<Color32>())
            pixel.A = byte.MaxValue;
        picture.Apply(false);
        (done ?? ShowUI)(picture);
    }
}
