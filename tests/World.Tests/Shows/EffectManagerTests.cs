/*
 * Runs the effect manager inside a fight and looks at how many effects it keeps, which ones get
 * the places and when they go. The yard is made first, then file source and manager, and Dispose
 * takes the manager down before the yard. Tests put effects in with Add and let time pass with Go,
 * which drives loader and manager along with the fight. Those that count or compare wait for the
 * player's model first, because the sword brings effects of its own.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using World.Tests.Fights;
using World.Tests.Physics;
using ZResource;

namespace World.Tests.Shows;

/// <summary>Effects of the game's content, in numbers that fights reach.</summary>
[Collection(nameof(Yard))]
public sealed class EffectManagerTests : IDisposable
{
    static readonly string[] addresses = ["effect/slash", "effect/sparks", "effect/bolt", "effect/flames", "effect/smoke", "effect/dust", "effect/splash", "effect/slam", "effect/shield", "effect/beam"];

    readonly FightYard fight = new(FightYard.Man);

    public EffectManagerTests()
    {
        GameFiles.Source = new Inputs.PackedFiles();
        Effects.Init();
        fight.Ground.Finish(Effects.InitAsync());
    }

    static ZEffectManager Effects => ZEffectManager.Instance;

    public void Dispose()
    {
        Effects.UnInit();
        fight.Dispose();
    }

    /// <summary>
    /// The rate of 30 and the steps of 1/30 s belong together: change one alone and effects would
    /// age at another pace than the fight.
    /// </summary>
    void Go(float seconds) => fight.Go(default, seconds, 30, () =>
    {
        ZResLoader.Instance.Update(1 / 30f);
        Effects.Update(1 / 30f);
        Effects.LateUpdate(1 / 30f);
    });

    /// <summary>
    /// The context is filled before it is handed over, and the uid that comes back is the key to
    /// its grades. A life of -1 is used for effects that have to outlast the waiting.
    /// </summary>
    static long Add(string address, float life, Vector3? place = null, long owner = 0)
    {
        var context = EffectContext.Rent(address, EEffectType.Normal, EShowInfoType.EAttack);
        (context.Position, context.DestroyTime, context.BelongUuid) = (place ?? new Vector3(0, Yard.Ground, 3), life, owner);
        return Effects.AddEffect(context);
    }

    [Fact]
    public void A_thousand_effects_leave_no_more_behind_than_a_hundred()
    {
        var sizes = new List<long>();
        // Those of the player's sword stay.
        fight.Ground.Until(() => fight.Player.Model!.Loaded);
        Go(0.1f);
        var lasting = Effects.EffectDict!.Count;
        for (var round = 0; round < 10; round++)
        {
            for (var i = 0; i < 100; i++)
            {
                Add(addresses[i % addresses.Length], 0.3f);
                // Twenty effects, two of each address, live 0.3 s and get 0.5 s, so they are over
                // before the next twenty come.
                if (i % 20 == 19)
                    Go(0.5f);
            }
            Go(1);
            Assert.Equal(lasting, Effects.EffectDict.Count);
            sizes.Add(GC.GetTotalMemory(true));
        }
        // sizes[1] is taken after 200 effects and sizes[^1] after 1000, so what the first rounds
        // load and pool does not count. Shrinking is fine, hence the open lower end.
        Assert.InRange(sizes[^1] - sizes[1], long.MinValue, 300_000);
    }

    /// <summary>Fifty round the player, each farther away than the one before.</summary>
    [Fact]
    public void The_nearest_get_the_places_and_the_players_own_show_always()
    {
        fight.Ground.Until(() => fight.Player.Model!.Loaded);
        var others = Enumerable.Range(0, 50).Select(i => Add("effect/flames", -1, new(i, Yard.Ground, 0))).ToArray();
        var own = Enumerable.Range(0, 3).Select(_ => Add("effect/flames", -1, new(20, Yard.Ground, 0), fight.Player.Uuid)).ToArray();
        Go(2.5f);
        Assert.All(own, uid => Assert.Equal(0b11111u, Effects.GetGradeMask(uid)));
        foreach (var grade in (EEffectLod[])[EEffectLod.EVeryLow, EEffectLod.EMedium])
        {
            // The three own ones use up places although twenty others stand nearer. A limit of 13,
            // say, would leave ten, for the others at 0 to 9 m.
            var places = (int)Effects.GetEffectGradeLimit(grade) - own.Length;
            Assert.Equal(others.Take(places), others.Where(uid => (Effects.GetGradeMask(uid) & 1u << (int)grade) != 0));
        }
    }

    [Fact]
    public void Leaving_a_scene_leaves_nothing_there()
    {
        // The sword of the player brings its own as soon as it is there.
        fight.Ground.Until(() => fight.Player.Model!.Loaded);
        Go(0.1f);
        for (var i = 0; i < 50; i++)
            Add(addresses[i % addresses.Length], -1);
        Go(0.5f);
        Assert.True(Effects.EffectDict!.Count > 0);
        Effects.OnLeaveScene();
        Assert.Equal(0, Effects.EffectDict.Count);
        // Loads still under way must not bring an effect in after the scene was left.
        Go(0.5f);
        Assert.Equal(0, Effects.EffectDict.Count);
    }

    [Fact]
    public void They_are_hidden_with_the_body_that_bears_them()
    {
        fight.Ground.Until(() => fight.Player.Model!.Loaded);
        var context = EffectContext.Rent("effect/flames", EEffectType.Normal, EShowInfoType.EAttack);
        (context.DestroyTime, var uid) = (-1, context.Uid);
        Effects.AddEffect(fight.Player, context);
        foreach (var isHidden in (ReadOnlySpan<bool>)[true, false])
        {
            fight.Player.Model!.SetAttr(EAttrModelType.EModelRenderInvisible, isHidden);
            Go(0.1f);
            Assert.Equal(isHidden ? ZRenderingLayerUtils.RENDERING_LAYER_MASK_INVISIBLE : ZRenderingLayerUtils.RENDERING_LAYER_MASK_DEFAULT, Effects.GetEffectContext(uid)!.RenderLayerMask);
        }
    }
}
