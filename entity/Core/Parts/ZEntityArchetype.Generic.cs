/*
 * Making the archetype also enters it in the pure registry, its storage type set before that.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

public sealed class ZEntityArchetype<TEnt> : ZEntityArchetype, IPureArchetype<TEnt> where TEnt : ZEntity
{
    internal ZEntityArchetype()
    {
        PureComponentStorageType = StorageTypeOf(typeof(TEnt));
        ZPureArchetypeRegistry<TEnt>.SetArchetype(this);
    }
}
