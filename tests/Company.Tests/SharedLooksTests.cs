/*
 * Changes how one player looks and acts, and checks in the other's client which things hang on
 * which bones, which mesh he has, and how eyes, hand and sword effect move. Outfits and places are
 * set on the server; smile, blows and key presses come from his own client, which is told through
 * deed what to do. Wears, State and Body read the result from the entity here, with ThingsOn
 * turning attached rigs into readable names. Each part waits for its result before the next
 * begins, since they all use the same body.
 */
extern alias server;

using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Play.Tests.Company;
using server::VexorServer.World;
using VeltEngine;
using VeltEngine.Entities;
using Zproto;
using Peer = server::Zproto;

namespace Company.Tests;

/// <summary>What somebody wears and does, as it is seen by others.</summary>
[Collection(nameof(RunningGame))]
public sealed class SharedLooksTests
{
    const int Man = 1, Woman = 2, Festive = 2, Hat = 71301, Shield = 71701, FirstRank = 1;
    const string Smile = "=Orvex.ZAnim.ZAnimActionPlayMgr.Instance:PlayEmote(1, true) return ''";

    static readonly Place here = new(400, 47.8f, 434, 90);

    [Fact]
    public void Others_see_new_things_in_their_places_a_drawn_sword_a_smile_and_a_flight()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        using var friend = new SecondClient(world, "bob");
        var deed = SecondClient.Rest;
        friend.Accompany(world, () => deed);
        world.StepUntil(() => world.Server.Players.Count == 2 && world.Server.Players.All(one => one.IsPresent));
        var bob = world.Server.Players.Single(one => one != player);
        player.Teleport(here);
        bob.Teleport(here with { X = here.X + 3 });
        // Both teleports must have arrived here before anything is compared: they were set 3
        // apart, so a distance between 2 and 4 will do.
        world.Until(() => ZEntityMgr.Instance.GetEntity(bob.Uuid) is { Model: ECSModelHuman { Loaded: true } } one && (one.GetLocalAttrVirtualPos() - Walker.Place).Length is > 2 and < 4);
        string[] own = ["head on dp_head_point", "hair_short on dp_head_point"];
        const string carried = "sword on Spine2_J", drawn = "sword on ap_r_weapon01_point";
        world.Until(() => Wears([.. own, carried]));

        // A whole new outfit, and back again.
        var gender = bob.Data.CharBase.Gender;
        // The plain model is 1 for a man and 2 for a woman. Adding Festive gives 3 and 4, the
        // models the festive outfit is compared with.
        var figure = gender == Peer.EGender.GenderMale ? Man : Woman;
        var outfit = Looks.Outfit(gender, 2);
        // The slot is the id without its last two digits: 71301 goes to 713 and 71701 to 717.
        outfit.FashionInfos.Add([.. ((int[])[Hat, Shield]).Select(id => new Peer.FashionInfo { Slot = id / 100, FashionId = id })]);
        bob.Set(Peer.EAttrType.AttrFashionData, outfit);
        bob.Set(Peer.EAttrType.AttrShowRankStar, FirstRank);
        world.Until(() => Wears(own[0], carried, "hair_short_a on dp_head_point", "hat on dp_head_point", "gear_shield on dp_chest_mount01_point", "ch_c_armband_bizhang on cfg_ep_sd_l_arm_j_point"));
        IsDressedLike(figure + Festive);
        bob.Set(Peer.EAttrType.AttrFashionData, Looks.Outfit(gender, 1));
        bob.Set(Peer.EAttrType.AttrShowRankStar, 0);
        world.Until(() => Wears([.. own, carried]));
        IsDressedLike(figure);

        // He smiles with closed eyes.
        var eye = BoneOf(Body()!.HeadComp!.HeadScenode!, "L_Eye_J");
        world.Until(() => eye.IsBound);
        // Measured before the smile, because closed and open are judged as shares of this height:
        // below 0.3 and above 0.9 of it.
        var open = eye.Scale.Y;
        deed = Smile;
        world.StepUntil(() => Body()!.GetAttrEmoteInfoEmoteId() == 1);
        // The smile is no longer asked for once it has reached the body here, so that the eyes can
        // open again.
        deed = SecondClient.Rest;
        world.Until(() => eye.Scale.Y < 0.3f * open);
        world.Until(() => eye.Scale.Y > 0.9f * open);

        // What shines on the blade goes with the hand.
        var (hand, shine) = (BoneOf(Body()!.ModelGoComp!, "R_Hand_J"), new List<Orvex.ZEffect.ZEffect>());
        // The friend's client strikes from here on, until deed is put back to Rest.
        deed = SecondClient.Fight;
        var (way, last) = (0f, hand.Position);
        world.Until(() =>
        {
            shine.Clear();
            Body()!.GetZModelComp<WeaponEffectComp>()!.GetWeaponEffectList(shine);
            if (State() == EActorState.ActorStateSkill && Wears([.. own, drawn]) && shine is [var trail] && trail.GetGo() is { } glow)
            {
                // The effect must stay near the hand without sitting exactly in it. This is
                // checked along a path of more than 3, so an effect left behind would fall out of
                // the range.
                Assert.InRange((glow.Transform.Position - hand.Position).Length, 0.05f, 0.6f);
                way += (hand.Position - last).Length;
            }
            // Kept up to date in each check, even when the conditions above fail, so that movement
            // outside a blow is not added to the way later.
            last = hand.Position;
            return way > 3;
        });
        deed = SecondClient.Rest;
        world.Until(() => State() == EActorState.ActorStateDefault);

        // High above the road he lets himself fall, floats and glides.
        bob.Teleport(here with { Y = here.Y + 30 });
        world.Until(() => State() == EActorState.ActorStateFall);
        Tap(KeyCode.Space, EActorState.ActorStateFlow);
        Tap(KeyCode.Mouse0, EActorState.ActorStateGlide);
        world.Until(() => ThingsOn(Body()).Contains("ch_wd_wind-01 on dp_chest_mount01_point"));
        bob.Teleport(here with { X = here.X + 3 });
        world.Until(() => State() == EActorState.ActorStateDefault && Wears([.. own, carried]));

        // Who goes far away and comes back is somebody new here.
        EActorState? State() => ZEntityMgr.Instance.GetEntity(bob.Uuid)?.StateMachine.CurrentState;

        ZModel? Body() => ZEntityMgr.Instance.GetEntity(bob.Uuid)?.Model;

        // Both sides are sorted and compared as a whole, so one thing too many fails just as one
        // missing does.
        bool Wears(params string[] things) => ThingsOn(Body()).SequenceEqual(things.Order());

        // Makes a model of the given id at his place and waits until both have the same mesh. The
        // pattern asks for a mesh that exists, as two missing ones would otherwise count as equal.
        // The model is handed back afterwards.
        void IsDressedLike(int id)
        {
            var other = ZModelManager.Instance.GenerateModel(id, creatorType: EModelCreator.ECS, preCreateFunc: made => made.SetAttrGoPosition(Body()!.GetAttrGoPosition()))!;
            world.Until(() => other.Loaded && MeshOf(other) is { } mesh && mesh == MeshOf(Body()));
            ZModelManager.Instance.RecycleModel(other);
        }

        static Mesh? MeshOf(ZModel? model) => (model?.ModelGoComp?.ModelScenode as ECSZModelScenode)?.GetMesh();

        // The binder may not be bound yet when it is returned, which is why the eye is waited for
        // before its scale is read.
        static BoneTransformBinder BoneOf(IBindBoneTransformTarget body, string name)
        {
            BoneTransformBinder bone = default;
            Assert.True(body.TryBindTransform(name, ref bone));
            return bone;
        }

        void Tap(KeyCode key, EActorState until)
        {
            var frames = 0;
            world.Until(() =>
            {
                // The key is held for checks 0 to 9 and let go for 10 to 59, then pressed again
                // from 60, in case the first press came too early to count.
                deed = frames++ % 60 < 10 ? $"{SecondClient.Keys}{key}" : SecondClient.Rest;
                return State() == until;
            });
            deed = SecondClient.Rest;
        }
    }

    /// <summary>Whatever hangs on a body, and where.</summary>
    static string[] ThingsOn(ZModel? model)
    {
        // With no body, or one whose model is not found yet, the list is empty, so the waits above
        // go on instead of throwing.
        if (model?.ModelGoComp?.ModelScenode is not ECSZModelScenode { ECSUid: var uid } || ECSModelResourceManager.Find(uid) is not { } found)
            return [];
        string[] names =
        [
            "head", "hair_long", "hair_short", "hair_short_a", "hat", "sword", "gear_shield", "ch_c_armband_bizhang", "ch_wd_wind-01",
            "dp_head_point", "dp_chest_mount01_point", "ap_r_weapon01_point", "cfg_ep_sd_l_arm_j_point", "Spine2_J", "Head_J",
        ];
        // Rigs and bones carry only hashes, so the known names are hashed to find them again. An
        // unknown hash is shown as it is and matches no expected name; new things must be added to
        // the names above.
        var known = names.ToDictionary(name => FixedStringExtensions.CalculateHash128(name));
        var (store, body) = (EntityWorld.Default!.Store, found.entity);
        var things = new List<string>();
        // Goes through whatever is attached in the entity world and keeps what hangs on this body.
        // The bone index counts in the body's rig, not in that of the thing attached.
        foreach (var chunk in store.Query().All<AttachBoneComponent, RigDefinitionComponent>().Build())
            foreach (var i in chunk)
                if (chunk.Column<AttachBoneComponent>()[i] is var on && on.model == body)
                    things.Add($"{NameOf(chunk.Column<RigDefinitionComponent>()[i].rigBlob.Value.hash)} on {NameOf(store.Get<RigDefinitionComponent>(body).rigBlob.Value.bones[on.boneIndex].hash)}");
        return [.. things.Order()];

        string NameOf(Hash128 hash) => known.GetValueOrDefault(hash) ?? $"{hash}";
    }
}
