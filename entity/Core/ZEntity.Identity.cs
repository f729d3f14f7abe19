using System.Globalization;
using DAraz;
using Zproto;

namespace Orvex.ZGame;

// The uuid holds the id, the type and who made the entity.
partial class ZEntity
{
    const int TypeShift = 6, TypeMask = 0x1F, IdShift = 16;
    const long ClientFlag = 0x4000, SummonFlag = 0x8000;

    static readonly ZUniqueIdIntGenerator uuidGenerator_ = new(2);

    (long Uuid, string? Text) uuidText_;

    /// <summary>0 while the object rests in its pool.</summary>
    public long Uuid { get; set; }

    /// <summary>Scripts ask for the same ones again and again.</summary>
    public string UuidText
    {
        get
        {
            if (uuidText_.Text is null || uuidText_.Uuid != Uuid)
                uuidText_ = (Uuid, Uuid.ToString(CultureInfo.InvariantCulture));
            return uuidText_.Text!;
        }
    }

    /// <summary>Finds the entity's configuration.</summary>
    public long ConfigUuid { get; set; }

    /// <summary>The id in the scene's configuration; 0 for entities that are not placed there.</summary>
    public int EntId { get; set; }

    /// <summary>Of characters only.</summary>
    public long CharId { get; set; }

    /// <summary>The id of the template.</summary>
    public int BaseId { get; set; }

    public EEntitySourceType SourceType { get; set; }

    public bool IsSummon => (Uuid & SummonFlag) != 0;

    public bool IsClientCtrl => SourceType != EEntitySourceType.EntitySourceServer;

    public int LuaEntType => (int)EntType;

    public static long EntIdToUuid(EEntityType entType, int entId, bool isSummon = false, bool isClient = false) =>
        EntityUuid.OfEntity(entType, entId, isSummon, isClient);

    public static long EntIdToUuid(int entType, int entId, bool isSummon = false, bool isClient = false) =>
        EntityUuid.OfEntity((EEntityType)entType, entId, isSummon, isClient);

    public static long EntIdToUuid(int entType, long entId, bool isSummon = false, bool isClient = false) =>
        EntityUuid.OfEntity((EEntityType)entType, entId, isSummon, isClient);

    /// <summary>The uuid that stands for a template.</summary>
    public static long BaseIdToUuid(EEntityType entType, int baseId, bool isClient = false) => EntityUuid.OfTemplate(entType, baseId, isClient);

    public static long CharIdToUuid(long charId) => EntityUuid.OfEntity(EEntityType.EntChar, charId);

    public static EEntityType UuidToEntType(long uuid) =>
        (EEntityType)(uuid >> TypeShift & TypeMask) is var type and < EEntityType.EntCount ? type : EEntityType.EntErrType;

    public static long UuidToEntId(long uuid) => uuid >> IdShift;

    public static UuidAnalysisResult AnalysisUuid(long uuid) =>
        new((uuid & ClientFlag) != 0, UuidToEntType(uuid), (uuid & SummonFlag) != 0, UuidToEntId(uuid));

    public static long GenerateClientUuid(UuidAnalysisResult analysisResult) =>
        EntityUuid.OfEntity(analysisResult.EntityType, analysisResult.InstanceId, analysisResult.IsSummon, analysisResult.IsClient);

    /// <summary>A new one for an entity that no server knows of.</summary>
    public static long GenerateClientUuid(bool isSummon, EEntityType entityType = EEntityType.EntErrType) =>
        GenerateClientUuid(new(true, entityType, isSummon, uuidGenerator_.GenerateId()));

    /// <summary>Entities without a place in the scene are configured by their template alone, summoned ones like the one placed there.</summary>
    void SetConfigUuid() => ConfigUuid =
        EntId == 0 ? BaseIdToUuid(EntType, BaseId)
        : IsSummon ? EntIdToUuid(EntType, EntId, false, SourceType == EEntitySourceType.EntitySourceClient)
        : Uuid;
}
