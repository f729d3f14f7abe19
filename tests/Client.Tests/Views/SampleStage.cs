/*
 * Opens a sample view for the tests of a derived class and fails them if errors are logged
 * meanwhile. The constructor loads the view, releases it and loads it again, then starts listening
 * to the log; Dispose stops listening, releases the view, and finally demands an empty list of
 * faults. The helpers find widgets in the view, press on them and step frames.
 */
using Engine.Tests;
using Orvex.ZUi;
using VeltEngine;
using ZResource;

namespace Client.Tests;

/// <summary>A sample screen, which nothing may complain about.</summary>
public abstract class SampleStage : ViewStage
{
    readonly List<string> faults = [];
    Scenode? view;

    protected SampleStage(RunningGame game, string sample) : base(game)
    {
        // The second life of a view is the harder one.
        Open();
        ZResLoader.Instance.ReleaseInstance(ref view);
        Open();
        Application.LogReceivedThreaded += Note;

        void Open()
        {
            var loading = ZResLoader.Instance.CreateInstanceAsync(sample, DAraz.ZCancelSource.NeverCancelToken, parent: Stage);
            Until(() => loading.Status != VeltTaskStatus.Pending);
            view = loading.GetAwaiter().GetResult();
            ZUiRoot.Instance.SetLayerTrans(view!, EUiLayer.UILayerTop);
            ZUiRoot.Instance.ResetViewTrans(view!);
            Frames(2);
            // After the reset the view must fill its parent exactly.
            Assert.Equal(((RectTransform)view!.Transform.Parent!).Rect, ((RectTransform)view.Transform).Rect);
        }
    }

    public override void Dispose()
    {
        Application.LogReceivedThreaded -= Note;
        ZResLoader.Instance.ReleaseInstance(ref view);
        base.Dispose();
        // Checked last, so that a failure here does not keep the view or the base class from being
        // cleaned up.
        Assert.Empty(faults);
    }

    protected static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            EngineHost.Step(0.02f);
    }

    protected static void Press(Component widget, Vector2 fromMiddle)
    {
        // The offset is in canvas units and is turned into screen pixels: 74 units at a scale
        // factor of 0.5 are 37 pixels.
        UiDriver.MoveTo(UiDriver.MiddleOf(widget) + fromMiddle * ZUiRoot.Instance.RootCanvas!.ScaleFactor);
        UiDriver.Press();
        UiDriver.Release();
    }

    /// <summary>
    /// Reads a private field by its name, so renaming that field breaks callers at run time and not
    /// when compiling.
    /// </summary>
    protected static T Heard<T>(object widget, string name) =>
        (T)widget.GetType().GetField(name, System.Reflection.BindingFlags.Instance | System.Reflection.BindingFlags.NonPublic)!.GetValue(widget)!;

    protected T Of<T>() where T : Component => view!.GetComponentInChildren<T>(true)!;

    protected T Of<T>(string name) where T : Component
    {
        var all = new List<T>();
        view!.GetComponentsInChildren(true, all);
        // Inactive nodes are searched as well, and First throws if no component has the name.
        return all.First(one => one.Name == name);
    }

    /// <summary>Those that a test wants to see.</summary>
    protected string[] TakeFaults()
    {
        // Copied before clearing; what is taken here no longer fails the test in Dispose.
        string[] taken = [.. faults];
        faults.Clear();
        return taken;
    }

    void Note(LogKind kind, string message, string _)
    {
        if (kind == LogKind.Error || kind == LogKind.Exception)
            faults.Add(message);
    }
}
