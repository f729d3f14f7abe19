/*
 * Packs type and id into one number, laid out like Actor.Uuid.
 */
using Zproto;

namespace VexorServer.World;

static class EntityIds
{
    public static long Make(EEntityType type, long id) => id << 16 | (long)type << 6;
}
