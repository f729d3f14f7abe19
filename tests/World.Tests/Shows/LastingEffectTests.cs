/*
 * Checks the effects that a creature's or a field's table row hangs on its model. Begin swaps
 * table text and starts fight and effect manager; each test then spawns its body, waits for the
 * model and compares Seen, the effects on that model, with the row. What is static or shared is
 * put back in Dispose.
 */
using DAraz.Pool;
using Orvex;
using Orvex.Utility;
using Orvex.ZEffect;
using Orvex.ZGame;
using World.Tests.Fights;
using World.Tests.Movement;
using World.Tests.Physics;
using ZResource;

namespace World.Tests.Shows;

/// <summary>Effects that tables give to bodies.</summary>
[Collection(nameof(Yard))]
public sealed class LastingEffectTests : IDisposable
{
    FightYard? fight;

    public void Dispose()
    {
        PlayerYard.Otherwise = default;
        ZEffectManager.Instance.UnInit();
        fight?.Dispose();
    }

    [Fact]
    public void A_creature_burns_as_long_as_it_is_there()
    {
        const string Row = "\"Skeleton\": \"tmplets/fox_01\",";
        // The text looked for is kept in front of the addition, so the row loses nothing. The
        // empty middle entry must yield no effect.
        Begin("ModelSpecialTable", Row, Row + """ "Effect": [["ep_buff01_point", "effect/flames"], [], ["ep_root_eff_point", "effect/shield"]],""");
        var fox = fight!.AddMonster(new(0, Yard.Ground, 3));
        fight.Ground.Until(() => fox.Model!.Loaded);
        (uint, string?)[] expected = [(Hash("effect/flames"), "ep_buff01_point"), (Hash("effect/shield"), "ep_root_eff_point")];
        Assert.Equal(expected, Seen(fox.Model!));
        fox.Model!.ModelGoComp!.PlayModelEffect();
        Assert.Equal(expected, Seen(fox.Model));
        fox.Model.ModelGoComp.RemoveModelEffect();
        fight.Ground.Until(() =>
        {
            Pass();
            return Seen(fox.Model).Length == 0;
        });
    }

    [Fact]
    public void A_field_is_seen_to_come_once_and_to_go()
    {
        Begin("FieldTable", "", $$"""[{ "Id": 1, "ModelId": {{PlayerYard.InvisibleModel}}, "BirthEffect": "effect/flames", "DeathEffect": "effect/shield" }]""");
        var field = ZObjectPool<ZFieldEnt>.Shared.Rent();
        Assert.True(field.PreInit(100, null, 1));
        Assert.True(field.Init());
        Assert.True(ZEntityMgr.Instance.AddEntity(field));
        fight!.Ground.Until(() => field.Model!.Loaded);
        Assert.Equal([(Hash("effect/flames"), "")], Seen(field.Model!));
        // Out of view and back.
        field.Model!.SetLodLimit(EModelLod.ECulling);
        field.Model.SetLodLimit(EModelLod.ELod0);
        fight.Ground.Until(() => field.Model.Loaded);
        Assert.Equal([(Hash("effect/flames"), "")], Seen(field.Model));
        field.Dead();
        Assert.Equal([(Hash("effect/flames"), ""), (Hash("effect/shield"), "")], Seen(field.Model));
    }

    void Begin(string table, string text, string instead)
    {
        // Swap and file source come before the yard, so that whatever it reads on starting is
        // already the changed table; that is why fight is made here and not with the class.
        PlayerYard.Otherwise = (table, text, instead);
        GameFiles.Source = new Inputs.PackedFiles();
        fight = new(FightYard.Man);
        ZEffectManager.Instance.Init();
        fight.Ground.Finish(ZEffectManager.Instance.InitAsync());
    }

    void Pass() => fight!.Go(default, 0.1f, 30, () => ZEffectManager.Instance.Update(1 / 30f));

    static uint Hash(string address) => ResourceManager.GetAddressRealHash(address);

    /// <summary>
    /// A uid without a context in the manager fails here with a null reference, so an effect the
    /// manager has dropped must be off the body's list too.
    /// </summary>
    static (uint, string?)[] Seen(ZModel model) =>
        [.. model.GetZModelComp<EffectComp>()!.Effects.Select(uid => ZEffectManager.Instance.GetEffectContext(uid)!).Select(effect => (effect.Addr, effect.BindTrans))];
}
