using System.Text.Json.Nodes;
using Orvex;

namespace Nimbra.Globbin;

/// <summary>Writes the settings as the JSON text that the resource core reads.</summary>
static class GlobbinDocument
{
    public static string Write(GlobbinConfig config) => new JsonObject
    {
        ["eifs_dir"] = config.eifsDir ?? "",
        ["res_dir"] = config.resDir ?? "",
        ["globbin_server"] = config.globbinServerUrl ?? "",
        ["globbin_group_mark_id"] = config.globbinGroupMarkId,
        ["max_down_speed"] = config.maxDownloadSpeed,
        ["max_down_task"] = config.maxDownTask,
        ["max_download_pertask"] = config.maxDownloadsPerTask,
        ["need_check"] = config.needCheck,
        ["user_id"] = config.userId,
        ["globbin_product_id"] = config.globbinProductId,
        ["globbin_game_id"] = config.globbinGameId,
        ["update_type"] = (int)config.globbinUpdateType,
        ["porpex_product_id"] = config.porpexProductId,
        ["porpex_app_version"] = config.porpexAppVersion,
        ["porpex_res_version"] = config.porpexResVersion,
        ["need_fileRestore"] = config.needFileRestore,
        ["isAuditVersion"] = config.isAuditVersion,
        ["remove_old_when_update"] = config.removeOldWhenUpdate,
        ["enable_ios_bgdownload"] = config.enableIOSBGDownload,
        ["enable_sni"] = config.enableSNI,
        ["enable_new_file_system"] = config.enableNewFileSystemUpdatePackage,
        ["extract_temp_file"] = config.enableExtractTempFile,
        ["show_filelist"] = (int)config.showFileList,
        ["globbin_imp_type"] = (int)config.globbinType,
        [config.versionType switch
        {
            GlobbinVersionType.GlobbinVersionType_GRAY => "isGrayVersion",
            GlobbinVersionType.GlobbinVersionType_SPECIAL => "isSpecialVersion",
            _ => "isNormalVerison",
        }] = true,
        ["func_dic"] = config.globbinType == GlobbinImpType.CustomizeGlobbinFileSystem ? Write(config.funDic.Select(value => (value.Key, (long)value.Value))) : "{}",
        ["globbin_connector_type"] = config.connectorType,
        ["dns_mode_type"] = config.dnsModeType,
        ["download_config_dic"] = Write(config.downloadConfigDic.Select(value => (value.Key, (long)value.Value))),
        ["globbin_engine_type"] = (int)config.globbinDownloadEngineType,
        ["max_concurrent_streams"] = config.maxConcurrentStreams,
    }.ToJsonString();

    /// <summary>A dictionary goes as a text of its own.</summary>
    static string Write(IEnumerable<(string Name, long Value)> values) =>
        new JsonObject(values.Select(value => KeyValuePair.Create(value.Name, (JsonNode?)value.Value))).ToJsonString();
}
