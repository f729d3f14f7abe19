using Zproto;

namespace Orvex;

/// <summary>The 64-bit ids of entities and of their configuration: entity id, a bit for summons and templates, one for client entities, type.</summary>
public static class EntityUuid
{
    const int IdShift = 16, TypeShift = 6;
    const long Summon = 0x8000, Client = 0x4000;

    public static long OfEntity(EEntityType type, long entId, bool isSummon = false, bool isClient = false) =>
        entId << IdShift | (isSummon ? Summon : 0) | (isClient ? Client : 0) | (long)type << TypeShift;

    public static long OfTemplate(EEntityType type, int baseId, bool isClient = false) => OfEntity(type, baseId, true, isClient);
}
