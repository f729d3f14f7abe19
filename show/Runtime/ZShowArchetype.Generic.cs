/*
 * Ties an archetype to its show class by setting its storage type and registering it.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public sealed class ZShowArchetype<TShow> : ZShowArchetype, IPureArchetype<TShow> where TShow : ZShow
{
    internal ZShowArchetype()
    {
        PureComponentStorageType = StorageTypeOf(typeof(TShow));
        ZPureArchetypeRegistry<TShow>.SetArchetype(this);
    }
}
