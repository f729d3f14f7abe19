/*
 * Answers the part properties of ZModel with the ECS version of each part, so code that works
 * through the base types need not know how the model is drawn. Each property looks its part up by
 * type when asked and gives null if the model class has not registered it; ECSModelGeneric, for
 * one, registers no ECSHeadComp. As the properties are sealed, a subclass chooses its parts
 * through what it registers.
 */
using DAraz;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A model that is drawn with the crowd. Its parts do the same as those of models in the scene.</summary>
/// <typeparam name="T">the model class itself</typeparam>
public abstract class ECSModel<T> : ZModel<T> where T : ECSModel<T>
{
    public sealed override bool IsECSModel => true;

    public sealed override ModelGoCompBase? ModelGoComp => GetZModelComp<ECSModelGoComp>();
    public sealed override RenderCompBase? RenderComp => GetZModelComp<ECSRenderComp>();
    public sealed override HeadCompBase? HeadComp => GetZModelComp<ECSHeadComp>();
    public sealed override HairCompBase? HairComp => GetZModelComp<ECSHairComp>();
    public sealed override HeadCMountCompBase? HeadCMountComp => GetZModelComp<ECSHeadCMountComp>();
    public sealed override MountCompBase? MountComp => GetZModelComp<ECSMountComp>();
    public sealed override ArmbandCompBase? ArmbandComp => GetZModelComp<ECSArmbandComp>();
    public sealed override AnimCompBase? AnimComp => GetZModelComp<ECSAnimComp>();
    public sealed override AnimHeadCompBase? AnimHeadComp => GetZModelComp<ECSAnimHeadComp>();
    public sealed override AnimLookAtCompBase? AnimLookAtComp => GetZModelComp<ECSAnimLookAtComp>();
    public sealed override AnimIKCompBase? AnimIKComp => GetZModelComp<ECSAnimIKComp>();
    public sealed override AnimMountCompBase? AnimHairComp => GetZModelComp<ECSAnimHairComp>();
    public sealed override AnimMountCompBase? AnimBackComp => GetZModelComp<ECSAnimBackComp>();
    public sealed override AnimFishingCompBase? AnimFishingComp => GetZModelComp<ECSAnimFishingComp>();
    public sealed override AnimWeaponCompBase? AnimWeaponComp => GetZModelComp<ECSAnimWeaponComp>();
    public sealed override WindCompBase? WindComp => GetZModelComp<ECSWindComp>();
    public sealed override HandInHandModelCompBase? HandInHandModelComp => GetZModelComp<ECSHandInHandModelComp>();

    /// <summary>
    /// Awaits instead of passing the task on, since the result has to be returned as the base type
    /// ZModelScenodeBase; the turn goes to the loader unchanged.
    /// </summary>
    internal sealed override async VeltTask<ZModelScenodeBase?> CreatePiece(string address, LoadTurn turn) => await ECSZModelScenode.Load(address, IsUseCulling, turn);
}
