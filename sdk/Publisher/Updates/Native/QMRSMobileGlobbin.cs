/*
 * Makes and destroys the resource core's manager for callers that know just the interface;
 * destroying null or another implementation does nothing.
 */
namespace QMRSMobile;

public static class QMRSMobileGlobbin
{
    public static QMRSMobileGlobbinInterface CreateQMRSMobileGlobbinMgr()
    {
        var plugin = new QMRSMobileGlobbinPlugin();
        plugin.CreateCppGlobbinMgr();
        return plugin;
    }

    public static void DestroyQMRSMobileGlobbinMgr(QMRSMobileGlobbinInterface? mgr) => (mgr as QMRSMobileGlobbinPlugin)?.DestoryCppGlobbinMgr();
}
