using System.Reflection;
using MemoryPack;
using Newtonsoft.Json.Serialization;

namespace EPSerialize;

/// <summary>Texts hold the same members as stored files, and nothing that is worked out of them.</summary>
sealed class StoredMembers : DefaultContractResolver
{
    protected override List<MemberInfo> GetSerializableMembers(Type objectType) =>
        base.GetSerializableMembers(objectType).FindAll(member => member is FieldInfo or PropertyInfo { CanWrite: true } && !member.IsDefined(typeof(MemoryPackIgnoreAttribute)));
}
