namespace Nimbra.Globbin;

/// <summary>Holds the one resource manager.</summary>
public sealed class GlobbinFactory
{
    static readonly Lock lockHelper = new();
    static GlobbinFactory? _instance;

    IGlobbinMgrInterface? resManager;

    public static GlobbinFactory GetInstance()
    {
        if (_instance == null)
            lock (lockHelper)
                _instance ??= new();
        return _instance;
    }

    public void CreateGlobbinMgr() => resManager ??= new GlobbinResMgrCore();

    public IGlobbinMgrInterface? GetGlobbinMgr() => resManager;
}
