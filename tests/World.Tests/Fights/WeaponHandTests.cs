/*
 * Loads the player's real model and checks under which bone, and with what offset and scale, the
 * sword hangs. The constructor waits until model and weapon are there, so the tests can read Sword
 * at once. They set model attributes, run a frame or more and compare Place with the expected
 * bone. Go also drives the resource loader, on which loading depends.
 */
using DAraz.Pool.Collections;
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Physics;
using ZResource;
using static Orvex.ZGame.EAttrModelType;

namespace World.Tests.Fights;

/// <summary>Where the player's sword is.</summary>
[Collection(nameof(Yard))]
public sealed class WeaponHandTests : IDisposable
{
    const string Hand = "ap_r_weapon01_point", Back = "Spine2_J";

    readonly FightYard fight = new(FightYard.Man, typeof(ModelWeaponIdAttrWatcherSystem));

    public WeaponHandTests()
    {
        // The packed files must be the source before frames run, because the model loads from
        // them. The further half second gives the sword time to be mounted; Sword has no answer
        // without it.
        GameFiles.Source = new Inputs.PackedFiles();
        fight.Ground.Until(() => Model.Loaded);
        Go(0.5f);
    }

    ZModel Model => fight.Player.Model!;

    /// <summary>
    /// Looked up anew at each use, so a reading follows the sword when it is mounted elsewhere.
    /// </summary>
    Transform Sword => ((ZModelScenode)Model.MountComp!.GetModelScenode(EModelCMountWeaponR)!).UGo!.Transform;

    string Place => Sword.Parent!.Scenode.Name;

    public void Dispose() => fight.Dispose();

    /// <summary>
    /// The loader is moved on before the test's own callback, so that callback sees the finished
    /// frame.
    /// </summary>
    void Go(float seconds, Action? afterFrame = null) => fight.Go(default, seconds, 60, () =>
    {
        ZResLoader.Instance.Update(1 / 60f);
        afterFrame?.Invoke();
    });

    void Step() => Go(1 / 60f);

    [Fact]
    public void It_is_drawn_at_once_and_put_away_when_the_arms_are_done()
    {
        Assert.Equal(Back, Place);
        Assert.Equal(0.325f, Sword.LocalPosition.Y, 3);

        Model.SetAttr(EModelAnimTakeWeapon, true);
        Step();
        Assert.Equal((Hand, Vector3.Zero), (Place, Sword.LocalPosition));

        // Starts the arms' movement for putting the sword away before the attribute changes, so
        // the sword has something to wait for.
        Model.AnimComp!.PlayUpperState(EAnimUpper.EToNormal, -1, default, -1, false, -1);
        Model.SetAttr(EModelAnimTakeWeapon, false);
        var (body, frames) = (Model.AnimComp, 0);
        Go(2, () =>
        {
            Assert.Equal(body.ControllerState.upperStateEnum == EAnimUpper.EToNormal ? Hand : Back, Place);
            frames += Place == Hand ? 1 : 0;
        });
        // Counts the frames in the hand: 0.5 to 1.5 seconds at 60. Without it, a movement that
        // never began or never ended would pass the comparison above.
        Assert.InRange(frames, 30, 90);
    }

    [Fact]
    public void Other_places_and_sizes_count_at_once()
    {
        Model.SetAttr(EModelWeaponScale, 1.5f);
        // The first point is for the sword put away, the second for the drawn one. The offsets lie
        // flat in threes: 1, 2, 3 belong to Hip_J and 4, 5, 6 to Head_J.
        SetList<string>(EModelWeaponRMountArray, "Hip_J", "Head_J");
        SetList<float>(EModelWeaponRMountOffsetArray, 1, 2, 3, 4, 5, 6);
        Step();
        Assert.Equal(("Hip_J", new Vector3(1, 2, 3), Vector3.One * 1.5f), (Place, Sword.LocalPosition, Sword.LocalScale));
        Model.SetAttr(EModelAnimTakeWeapon, true);
        Step();
        Assert.Equal(("Head_J", new Vector3(4, 5, 6)), (Place, Sword.LocalPosition));

        // Numbers without points don't count.
        SetList<string>(EModelWeaponRMountArray);
        Step();
        Assert.Equal((Hand, Vector3.Zero), (Place, Sword.LocalPosition));
    }

    [Fact]
    public void A_place_that_does_not_exist_leaves_it_where_it_is()
    {
        var errors = Data.Tests.LoggedErrors.During(() =>
        {
            SetList<string>(EModelWeaponRMountArray, "Tail_J");
            Step();
            Assert.Equal(Back, Place);
            Model.SetAttr(EModelAnimTakeWeapon, true);
            Step();
            Assert.Equal(Back, Place);
        });
        // Two errors are expected, in this order: the bone that isn't there, then index 1 for the
        // drawn sword in a list of one. Messages are cut to the part that matters.
        Assert.Equal(["Tail_J", "idx=1, mountCount=1"], errors.Where(error => error.Contains("[onCharWeaponMount]")).Select(error => error.Contains("Tail_J") ? "Tail_J" : error[error.IndexOf("idx")..]));
    }

    /// <summary>
    /// Puts the values into a rented list and gives it back once the attribute is set. Without
    /// values the attribute gets an empty list.
    /// </summary>
    void SetList<T>(EAttrModelType type, params ReadOnlySpan<T> values)
    {
        var list = ZList<T>.Rent();
        foreach (var value in values)
            list.Add(value);
        Model.SetAttr(type, list);
        list.Recycle();
    }
}
