/*
 * Tests tweening at three levels: a container that plays groups of providers and tells when they
 * end, the provider data that moves single properties, and a component whose calls start tweens
 * directly. Frames have large fixed times, so the value at a given moment can be worked out by
 * hand.
 */
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.UI;

namespace Screen.Tests.Widgets;

public sealed class TweenTests : WidgetStage
{
    [Fact]
    public void A_view_plays_its_openings_and_tells_once_when_all_have_ended()
    {
        var part = Add<Image>(canvas, "part").Scenode;
        var provider = Put<ZMotweenProvider>(part,
            ("duration_", 0.5f), ("timeScale_", 2f), ("useMoveData_", true), ("moveData_", new ZTweenMoveData { IsAnchorPos = true, EaseType = EaseKind.Linear }),
            ("useXScaleData_", true), ("xScaleData_", new ZTweenXScaleData { EaseType = EaseKind.Linear }));
        var container = Make<ZMotweenProviderContainer>(canvas, "container", ("tweenPrividerDic_", new ZMotweenContainerListDictionary { [MotweenAnimType.Open] = [provider] }));
        var (ended, plays) = (0, 0);
        provider.OnComplected.AddListener(() => ended++);
        container.OnPlay.AddListener(() => plays++);
        var told = new List<string>();

        container.CoroPlay(MotweenAnimType.Open, () => told.Add("first"), e => told.Add(e.GetType().Name));
        // The container has no list for Close, so this ends without waiting for the opening or
        // stopping it. It still counts as a play, which makes plays 2.
        container.CoroPlay(MotweenAnimType.Close, () => told.Add("nothing"), e => told.Add(e.GetType().Name));
        Frames(2, 0.25f);
        Assert.Equal("nothing", string.Join(' ', told));   // the other goes on
        Frames(4, 0.25f);
        Assert.Equal(("nothing first", 1, 2), (string.Join(' ', told), ended, plays));

        container.CoroPlay(MotweenAnimType.Open, () => told.Add("given up"), e => told.Add(e.GetType().Name));
        Frames(2, 0.25f);
        // Pausing ends the wait: the error callback gets a ZCancelException and "given up" is not
        // told.
        container.Pause(MotweenAnimType.Open);
        Frames(2, 0.25f);
        Assert.Equal("nothing first ZCancelException", string.Join(' ', told));
    }

    [Fact]
    public void Each_kind_of_property_changes_only_its_own()
    {
        var node = Add<Image>(canvas, "part", 10, 20).Scenode;
        var group = node.AddComponent<CanvasGroup>();
        var rect = (RectTransform)node.Transform;
        // One curve serves four properties, and each picks its own component: Y from 2 to 6, Z
        // from 3 to 90, X from 1 to 5, and the fourth as alpha from 0.2 to 0.6.
        var curve = new MotweenProviderConfigCurve { EaseType = EaseKind.Linear, From = new(1, 2, 3, 0.2f), To = new(5, 6, 90, 0.6f) };
        var data = new ZMotweenProviderData(new MotweenProviderConfigData
        {
            Duration = 1, TimeScale = 1, MoveType = MotweenProviderConfigMoveType.Y, MoveData = curve, RotationType = MotweenProviderConfigRotationType.Z, RotationData = curve,
            ScaleType = MotweenProviderConfigScaleType.X, ScaleData = curve, IsUseCanvasGroupData = true, CanvasGroupData = curve,
        }, group);
        // Saved before playing, because Restoration puts these values back: position (10, 20),
        // scale 1 and alpha 1.
        data.SaveProviderData();
        data.Play();
        Frames(2, 0.25f);
        // Half of the one second has passed: Y is 2 + 4 / 2 = 4, and the turn below 3 + 87 / 2 =
        // 46.5.
        Assert.Equal((new Vector2(10, 4), new Vector3(3, 1, 1)), (rect.AnchoredPosition, rect.LocalScale));
        Assert.Equal(0.4f, group.Alpha, 4);
        Assert.Equal(46.5f, rect.LocalEulerAngles.Z, 2);
        data.Complete();
        Assert.Equal((6f, 5f, 0.6f), (rect.AnchoredPosition.Y, rect.LocalScale.X, group.Alpha));
        data.Restoration();
        Assert.Equal((new Vector2(10, 20), Vector3.One, 1f), (rect.AnchoredPosition, rect.LocalScale, group.Alpha));
    }

    [Fact]
    public void The_next_tween_of_a_property_goes_on_from_the_last_and_clearing_goes_back()
    {
        var tween = Add<Image>(canvas, "part").Scenode.AddComponent<ZMotweenComp>();
        var heard = new List<string>();
        tween.DoScaleWithCallBack(new(3, 3, 3), 1, false, () => heard.Add("scaled"));
        tween.DoAnchorPosMove(new(100, 0), 1, false);
        tween.DoFloat(0, 1, 1, v => heard.Add($"{v:0.0}"), false);
        Frames(2, 0.25f);
        // Halfway the position is at 50, but the scale has covered three quarters of the way from
        // 1 to 3, so its easing starts fast.
        Assert.Equal((50f, 2.5f), (tween.RectTransform.AnchoredPosition.X, tween.Trans.LocalScale.X));
        // Takes over from the running scale tween at 2.5; the callback of the first one is not
        // called.
        tween.DoScale(Vector3.One, 1, false);
        Frames(1, 0.25f);
        Assert.InRange(tween.Trans.LocalScale.X, 1.1f, 2.4f);
        tween.ClearAll();
        Frames(3, 0.5f);
        // Clearing puts a property back to where its last tween began: position 0, and scale 2.5
        // rather than 1.
        Assert.Equal((0f, 2.5f), (tween.RectTransform.AnchoredPosition.X, tween.Trans.LocalScale.X));
        // Three frames of 0.25 gave three values, rounded to one digit; nothing is heard after
        // ClearAll.
        Assert.Equal("0.3 0.5 0.8", string.Join(' ', heard));
    }
}
