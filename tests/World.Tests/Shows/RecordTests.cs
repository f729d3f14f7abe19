/*
 * Plays hand-made show records on the player of a fight and watches attributes, models and effects
 * as time passes. Play sets the show's context, fetches the component for the record type and
 * starts it; At supplies start and duration, and Go moves loader, effect manager and fight on
 * together. Records can come from the skill, buff or animation show of the player, and several
 * tests mix these to see how they give way to each other. The constructor waits for the player's
 * model and lets a moment pass, so that tests start from a settled body.
 */
using DAraz.Pool.Collections;
using Data.Tests;
using Orvex;
using Orvex.Util;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using World.Tests.Fights;
using World.Tests.Physics;
using ZResource;
using MaterialData = Orvex.ZGame.MaterialData;

namespace World.Tests.Shows;

/// <summary>Records of shows, made here instead of being read: when they begin, how they get on with each other, and what bad ones do.</summary>
[Collection(nameof(Yard))]
public sealed class RecordTests : IDisposable
{
    const int Show = 1, Rate = 60, TitleOfShows = 10, Man = FightYard.Man, Fox = 2;

    readonly FightYard fight = new(Man);

    public RecordTests()
    {
        GameFiles.Source = new Inputs.PackedFiles();
        ZEffectManager.Instance.Init();
        fight.Ground.Finish(ZEffectManager.Instance.InitAsync());
        fight.Ground.Until(() => fight.Player.Model!.Loaded);
        Go(0.1f);
    }

    ZSkillShow Skill => fight.Player.Skill!;

    public void Dispose()
    {
        ZEffectManager.Instance.UnInit();
        fight.Dispose();
    }

    /// <summary>
    /// afterFrame comes last, so it sees what loader and effects made of this frame.
    /// </summary>
    void Go(float seconds, int rate = Rate, Action? afterFrame = null) => fight.Go(default, seconds, rate, () =>
    {
        ZResLoader.Instance.Update(1f / rate);
        ZEffectManager.Instance.Update(1f / rate);
        ZEffectManager.Instance.LateUpdate(1f / rate);
        afterFrame?.Invoke();
    });

    /// <summary>
    /// cast becomes the ShowUuid, which tells one use of a skill from the next; by is the show that
    /// plays the records, the skill unless given. The context must be set before the component
    /// plays, because the call to its Play does not hand over cast or param.
    /// </summary>
    T Play<T>(ZShowDataSourceRuntime records, long cast = 0, ZShow? by = null, ZBuffShow.ProtocolParam? param = null) where T : ZShowComp
    {
        by ??= Skill;
        by.SetShowContext(new() { ShowId = Show, ShowUuid = cast, AttackerUuid = fight.Player.Uuid, ProtocolParam = param });
        var component = by.GetZShowComp<T>()!;
        component.Play(new(records, Show, EBattleDataType.EBuff), Show, 0, false);
        return component;
    }

    static ShowDataBaseShare At(float start, float duration, bool isLoop = false) => new() { isAttack = true, start = start, duration = duration, IsLoop = isLoop };

    /// <summary>
    /// A record wanted for its timing alone: it carries a type and no values.
    /// </summary>
    static MaterialData Nothing(float start, float duration, bool isLoop = false) =>
        new() { BaseShare = At(start, duration, isLoop), Share = new() { materialType = EShowMaterialType.EPowerBody } };

    [Theory]
    [InlineData(30), InlineData(60), InlineData(240)]
    public void Each_begins_in_the_first_frame_at_or_after_its_time(int rate)
    {
        // Steps of 13.7 ms do not match the frame lengths, and the last start, 39 * 0.0137 = 0.534
        // s, lies within the 0.6 s played. At 30 frames a second the start at 0.0137 is due in the
        // frame at 0.0333.
        var starts = Enumerable.Range(0, 40).Select(i => i * 0.0137f).ToArray();
        var began = ZTimeUtils.FrameTime;
        var played = Play<MaterialShowComp>(new() { materials = [.. starts.Select(start => Nothing(start, 9))] });
        Go(0.6f, rate, () =>
        {
            // The small addition keeps rounding from making a start that falls on a frame look
            // late. The comparison below is an equivalence: a record playing too early fails just
            // like one playing too late.
            var passed = ZTimeUtils.FrameTime - began + 2e-5;
            for (var i = 0; i < starts.Length; i++)
                Assert.True(passed >= starts[i] == played.Infos[i].IsPlaying, $"the one of {starts[i]} s after {passed}");
        });
        Assert.True(played.Infos[^1].IsPlaying);
    }

    /// <summary>A state of the body and its clip play in turn as the same stage.</summary>
    [Fact]
    public void A_loop_is_refused_only_while_it_goes_round()
    {
        var (once, loop) = (new ZShowDataSourceRuntime { materials = [Nothing(0, 9)] }, new ZShowDataSourceRuntime { materials = [Nothing(0, 1, true)] });
        Play<MaterialShowComp>(once);
        Assert.Equal(2, Play<MaterialShowComp>(loop).InfoCount);
        // Same records and same cast while the loop still runs: refused, the count stays at 2.
        // With another cast below it is taken, which makes 3.
        Assert.Equal(2, Play<MaterialShowComp>(loop).InfoCount);
        Assert.Equal(3, Play<MaterialShowComp>(loop, cast: 2).InfoCount);
    }

    /// <summary>The first from 0 to 0.4 s, the second from 0.2 to 0.8.</summary>
    [Fact]
    public void Of_two_that_overlap_the_last_one_counts_and_both_leave_nothing()
    {
        // Whoever stands about has no say in how his feet glow.
        fight.Player.PlayerCtrlComp!.ForceSwitchState(Zproto.EActorState.ActorStateStiff);
        Play<HudHideShowShowComp>(new() { HudHideShowDatas = [new() { BaseShare = At(0, 0.4f) }, new() { BaseShare = At(0.2f, 0.6f) }] });
        Play<FootLightShowComp>(new() { FootLights = [new() { BaseShare = At(0, 0.4f), Share = new() { Power = 1 } }, new() { BaseShare = At(0.2f, 0.6f), Share = new() { Power = 2 } }] });
        Play<FashionChangeShowComp>(new()
        {
            fashionChanges = [.. new[] { (0f, 0.4f, 5), (0.2f, 0.6f, 6) }.Select(one => new FashionChangeData { BaseShare = At(one.Item1, one.Item2), Share = new() { MaleFashionIdList = [one.Item3], FeMaleFashionIdList = [one.Item3] } })],
        });
        // The looks are taken after 0.1, 0.3, 0.6 and 1.1 s. At 0.6 s the first has ended, and its
        // end must not undo the second.
        Go(0.1f);
        Assert.Equal((true, 1, 5), Seen());
        Go(0.2f);
        Assert.Equal((true, 2, 6), Seen());
        Go(0.3f);
        Assert.Equal((true, 2, 6), Seen());
        Go(0.5f);
        Assert.Equal((false, 0, 0), Seen());

        (bool IsHidden, float Glow, int Clothes) Seen()
        {
            // A missing or closed glow and an empty list of clothes count as 0, so the last
            // comparison holds whether the attribute is emptied or taken away.
            var feet = fight.Player.GetAttr<ModelRunningMatData>(EAttrModelType.EModelRunningMatBrightness);
            return ((fight.Player.GetAttr<int>(EAttrModelType.EHudTitleSwitchMask) & 1 << TitleOfShows) != 0, feet is { IsOpen: true } ? feet.Brightness : 0,
                fight.Player.GetAttr<ZList<int>>(EAttrModelType.EModelBuffFashionID) is { Count: > 0 } worn ? worn[0] : 0);
        }
    }

    /// <summary>The first one goes round all the time, the second shows from 0.2 to 0.8 s, the third from 0.3 to 0.5.</summary>
    [Fact]
    public void When_the_last_one_ends_the_one_before_it_is_seen_again()
    {
        var player = fight.Player;
        foreach (var (look, start, duration, by) in new (int, float, float, ZShow)[] { (1, 0, 0.05f, Skill), (2, 0.2f, 0.6f, player.Anim!), (3, 0.3f, 0.2f, Skill) })
        {
            Play<MaterialShowComp>(new()
            {
                materials =
                [
                    new() { BaseShare = At(start, duration, look == 1), Share = new() { materialType = EShowMaterialType.EAbnormal, changedMatId = look } },
                    new() { BaseShare = At(start, duration, look == 1), Share = new() { materialType = EShowMaterialType.EDarkShadow, darkShadow = new(look, 0, 0, 1) } },
                ],
            }, by: by);
            // The blocks last from 0 to 0.6, 0.2 to 0.8 and 0.3 to 0.9 s, so the jump is not free
            // until the last of them is over.
            Play<InputMaskShowComp>(new() { InputMaskDatas = [new() { BaseShare = At(start, 0.6f), Share = new() { mask1 = 1 << (int)EInputMask.Jump } }] });
        }
        // Each entry gives the wait since the one before, so the looks are taken at 0.1, 0.4, 0.6
        // and 1.0 s.
        foreach (var (seconds, look, isBlocked) in new[] { (0.1f, 1, true), (0.3f, 3, true), (0.2f, 2, true), (0.4f, 1, false) })
        {
            Go(seconds);
            Assert.Equal((look, look, isBlocked), (player.GetAttr<int>(EAttrModelType.EModelAbnormalType),
                (int)player.GetAttr<ModelDarkShadowData>(EAttrModelType.EModelDarkShadow).DarkShadow.X, ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Jump)));
        }
    }

    [Theory]
    [InlineData(Fox, Man, true)]
    [InlineData(Man, Man, false)]
    public void Another_body_comes_back_when_the_one_that_took_its_place_ends(int first, int second, bool isAnother)
    {
        var player = fight.Player;
        Replace(first, 9, player.Buff!);
        Replace(second, 0.2f, Skill);
        // No frame has passed yet: a record starting at 0 puts its body there within Play. The
        // uuid is noted to tell whether a new body is made later; with the same model in both
        // records it must stay.
        var taken = Body()!.ModelUuid;
        Go(0.4f);
        Assert.Equal((first, isAnother), (Body()!.GetAttr<int>(EAttrModelType.EModelID), Body()!.ModelUuid != taken));
        player.Buff!.Interrupt(EShowInfoLifeCycleEndType.EForce, 0, false);
        Assert.Null(Body());

        void Replace(int model, float duration, ZShow by) =>
            Play<ModelReplaceShowComp>(new() { models = [new() { BaseShare = At(0, duration), Share = new() { ModelId = model } }] }, by: by);

        ZModel? Body() => ZModelManager.Instance.TryGetSummonModel(player, ESummonModelType.EResonance, out var body) ? body : null;
    }

    [Fact]
    public void What_was_thrown_at_a_place_does_not_follow_the_hand()
    {
        var (times, places) = (ZList<float>.Rent(), ZList<Vector3>.Rent());
        times.AddRange([0, 5]);
        places.Add(new(0, Yard.Ground, -9));
        Play<ParabolaEffectShowComp>(new() { ParabolaEffects = [new() { BaseShare = At(0, 9), fxpath = "effect/bolt", attach = "Root_J", Share = new(), Share2 = new() }] },
            by: fight.Player.Buff!, param: new() { CustomParamFloatList = times, CustomParamVector3List = places });
        Go(0.5f);
        // Point 0 of the curve is where the throw began. The body then moves 3 m, which would
        // shift that point if it were still tied to Root_J.
        var from = Start();
        fight.Player.Model!.ModelGoComp!.Position += new Vector3(3, 0, 0);
        Go(0.1f);
        Assert.Equal(from, Start());

        static Vector3 Start() => Contexts.Single(context => context.PosModel == EffectContext.EPosModel.Bessel).BesselInfo!.BezierCurve!.GetPoint(0);
    }

    [Fact]
    public void The_end_of_a_line_hangs_on_its_target()
    {
        var fox = fight.AddSolidMonster(new(0, Yard.Ground, 3));
        // The record asks for the locked target, so it must be set before playing.
        fight.Player.SetAttrTargetId(fox.Uuid);
        Play<LineRendererShowComp>(new()
        {
            lineRenderer = [new() { BaseShare = At(0, 9), Share = new() { dataFrom = ELineRendererDataFromType.ELockTarget, lineFxpath = "effect/beam", endFxpath = "effect/slash" } }],
        });
        // What belongs to the fox and is no line is the effect at the end.
        Assert.Equal(fox.Model, Contexts.Single(context => context.Type != EEffectType.Line && context.BelongUuid == fox.Uuid).TargetModel);
    }

    static IEnumerable<EffectContext> Contexts => ZEffectManager.Instance.EffectDict!.Values.Select(effect => effect.Context!);

    [Fact]
    public void Bad_ones_are_told_of_once_and_the_rest_plays()
    {
        var lasting = ZEffectManager.Instance.EffectDict!.Count;
        var errors = LoggedErrors.During(() =>
        {
            Play<EffectShowComp>(new()
            {
                effects =
                [
                    new() { BaseShare = At(0, 2), fxpath = "effect/unknown", Share = new() },
                    new() { BaseShare = At(0, 2), fxpath = "effect/slash", attach = "no_such_bone", Share = new() },
                    new() { BaseShare = At(0, 2), Share = new() },
                    new() { BaseShare = At(0, 2), fxpath = "effect/slash", Share = new() },
                ],
            });
            Play<CameraFlickerShowComp>(new() { cameraFlicker = [new() { BaseShare = At(0, 2), Share = new() { materialPath = "datas/no_such_material" } }] });
            Play<MaterialShowComp>(new() { materials = [Nothing(0, 2)] });
            Go(1);
        });
        // Four records went in and one effect remains beyond those of before: an unknown address,
        // an unknown bone and a missing path add nothing.
        Assert.Equal(lasting + 1, ZEffectManager.Instance.EffectDict.Count);
        Assert.Contains(Skill.GetZShowComp<MaterialShowComp>()!.Infos.ToArray(), info => info.IsPlaying);
        errors = [.. errors.Where(error => !error.EndsWith("step=LateUpdate", StringComparison.Ordinal))];
        // Sixty frames went by, so an error raised anew in each would break the upper bound, and a
        // repeated text the check below.
        Assert.InRange(errors.Length, 3, 12);
        Assert.Distinct(errors);
    }
}
