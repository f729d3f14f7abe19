/*
 * Keeps, in a pooled part of the context, what kind of battle data an effect stems from and the
 * position of the attack. The forwarding properties work only while the context holds the part,
 * from OnRent until OnRecycle.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

partial class EffectContext
{
    /// <summary>What of the fight plays it.</summary>
    public sealed class OtherDataComp : IObjPooled
    {
        public EBattleDataType Source = EBattleDataType.ENone;
        public EBattleSourceType SubSource;
        /// <summary>Zero when nobody struck from anywhere.</summary>
        public Vector3 AttackPos;

        public void OnRent() { }
        /// <summary>
        /// Initialisers run only for a new object, so a reused one needs their values written again
        /// here.
        /// </summary>
        public void OnRecycle() => (Source, SubSource, AttackPos) = (EBattleDataType.ENone, EBattleSourceType.ENone, default);
        public void Recycle() => ZObjectPool<OtherDataComp>.Shared.Recycle(this);
    }

    public EBattleDataType Source { get => otherDataComp_!.Source; set => otherDataComp_!.Source = value; }
    public EBattleSourceType SubSource { get => otherDataComp_!.SubSource; set => otherDataComp_!.SubSource = value; }
    public OtherDataComp OtherData => otherDataComp_!;
}
