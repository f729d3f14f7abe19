/*
 * Follows ZPermissionUtils.CheckOrRequestPermission from the question to the answer, with the test
 * class itself as the host. The host's methods write to one log, whose order shows whether the tip
 * appears before the system asks and closes before the caller hears. The test decides when the tip
 * has loaded, through tip, and when the system answers, through answer.
 */
using DAraz;
using Orvex.SDK;
using Orvex.Util;
using VeltEngine;

namespace Core.Tests;

[Collection("Engine")]   // there is one engine in the process
public sealed class PermissionTests : IDisposable, IPermissionHost
{
    readonly List<string> log = [];
    /// <summary>
    /// Stays pending until a test completes it, as a template that is still loading would.
    /// </summary>
    readonly VeltTaskSource<Scenode?> tip = new();
    Action<bool>? answer;
    bool granted;
    uint loadToken;

    public PermissionTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        ZPermissionUtils.Host = this;
    }

    public void Dispose() => EngineHost.Stop();

    bool IPermissionHost.IsPermissionGranted(PlatformPermission permission) => granted;

    void IPermissionHost.RequestPermission(PlatformPermission permission, Action<bool> callback)
    {
        log.Add("ask");
        answer = callback;
    }

    string IPermissionHost.GetPermissionLabel(PlatformPermission permission) => permission.ToString();

    VeltTask<Scenode?> IPermissionHost.CreateInstanceAsync(string address, uint token, int priority)
    {
        loadToken = token;
        return tip.Task;
    }

    void IPermissionHost.ReleaseInstance(Scenode instance) => log.Add("close " + instance.Name);

    void IPermissionHost.ShowTip(Scenode shown, string text) => log.Add($"show {shown.Name} {text}");

    void Ask() => ZPermissionUtils.CheckOrRequestPermission(PlatformPermission.Camera, given => log.Add(given.ToString()));

    /// <summary>
    /// The code waiting for the tip goes on only while the engine steps, so completing the task is
    /// not enough.
    /// </summary>
    void Steps()
    {
        for (var i = 0; i < 3; i++)
            EngineHost.Step(0.1f);
    }

    [Fact]
    public void What_is_granted_already_is_answered_at_once()
    {
        granted = true;
        Ask();
        Assert.Equal(["True"], log);
    }

    [Fact]
    public void The_tip_stays_until_the_system_answers()
    {
        Ask();
        tip.TrySetResult(new Scenode("tip"));
        Steps();
        Assert.Equal(["show tip Camera", "ask"], log);
        answer!(false);
        Assert.Equal(["close tip", "False"], log[2..]);
        // The token given to the load is cancelled once the question is settled.
        Assert.True(ZCancelSource.IsCanceled(loadToken));
    }

    [Fact]
    public void Without_a_tip_the_question_is_asked_all_the_same()
    {
        Ask();
        // The failed load leaves no show or close in the log, only the question and its answer.
        tip.TrySetException(new IOException("no such template"));
        Steps();
        answer!(true);
        Assert.Equal(["ask", "True"], log);
    }
}
