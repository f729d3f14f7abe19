namespace EPSerialize;

/// <summary>The way to the one serializer of the flows.</summary>
public sealed class EPSerializerMgr
{
    static EPSerializerMgr? _instance;

    readonly PlenaformImp plenaform = new();

    public static EPSerializerMgr Instance => _instance ??= new();

    public ISerializeInterface GetPlenaform() => plenaform;

    public ISerializeInterface GetEditorSerialize() => plenaform;

    public static void Release() => _instance = null;
}
