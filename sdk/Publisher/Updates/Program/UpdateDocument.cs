using System.Text.Json.Nodes;
using Orvex;

namespace Nimbra.Porpex;

/// <summary>Writes what the update core is asked for, as the JSON text that it reads.</summary>
sealed class UpdateDocument(UpdateInitInfo info, PorpexDateInterface paths, bool needFirstExtract)
{
    const string FastEngine = "use_fast_engine", FastPath = "use_fast_path";
    const int MostBytesInSecond = 102_400_000;

    static readonly char[] separators = ['|', ',', ';', '#'];

    readonly string folder = paths.GetUpdateSourceSavePath(), source = paths.GetCurrentSourceVersion();

    string? Archive => PorpexFunction.GetFirstExtractIfsPath(info.bFirst_source_in_apk, info.bObb_type);

    /// <summary>A dictionary goes as a text of its own.</summary>
    static string Write(IEnumerable<KeyValuePair<string, long>> values) =>
        new JsonObject(values.Select(value => KeyValuePair.Create(value.Key, (JsonNode?)value.Value))).ToJsonString();

    static JsonArray List(string? texts) => [.. texts!.Split(separators).Select(text => (JsonNode)text)];

    public string ForProgram() => Write(info.grayUpdate ? 22 : 20, new()
    {
        ["basic_version"] = Version(false, [.. VersionServer()]),
        ["predownload_config"] = Predownload(),
        ["first_extract"] = FirstExtract(),
        ["basic_diffupdata"] = new JsonObject
        {
            ["m_diff_config_save_path"] = paths.GetUpdateTempPath(),
            ["m_diff_temp_path"] = paths.GetUpdateTempPath(),
            ["m_nMaxDownloadSpeed"] = MostBytesInSecond,
            ["m_apk_abspath"] = PorpexFunction.GetCurrentVersionApkPath(),
            ["m_max_dl_task"] = info.maxDLTask,
            ["m_max_dl_per_task"] = info.maxDLPerTask,
            ["m_min_dl_gap_size"] = info.minDLGapSize,
            ["m_enable_apk_diff"] = info.mEnableApkDiffUpdate,
        },
    }, info.fastSourceUpdateInfo.useFastSourceUpdate);

    public string ForSource() => Write(info.grayUpdate ? 23 : 21, new()
    {
        ["basic_version"] = Version(true, [.. VersionServer()]),
        ["predownload_config"] = Predownload(),
        ["first_extract"] = FirstExtract(),
        ["full_diff"] = new JsonObject
        {
            ["m_ifs_save_path"] = folder,
            ["m_file_extract_path"] = folder,
            ["UseDiffFlist"] = info.mCreateDiffFilelist,
            ["enable_ios_bgdownload"] = info.mEnableIOSBgDownload,
            ["filelist_info_json_file_path"] = folder + "/user_filelist.json",
            ["merge_filelist_type"] = (int)info.mergeFilelistType,
            ["porpex_imp_type"] = (int)info.porpexType,
            ["func_dic"] = Functions(),
            ["m_max_dl_task"] = info.maxDLTask,
            ["m_max_dl_per_task"] = info.maxDLPerTask,
            ["m_min_dl_gap_size"] = info.minDLGapSize,
            ["notice_extract"] = info.bNoticeExtract,
            ["porpex_split_update_mode"] = (int)info.porpexSplitUpdateMode,
            ["enable_remove_invalid_filelist"] = info.enableRemoveInvalidFilelist,
        },
    });

    public string ForCheck() => Write(19, new()
    {
        ["basic_version"] = Version(true, new("m_u32GetChannelConfig", info.getChannelConfig ? 1 : 0), new("m_u32GetRegionid", info.getRegionid ? 1 : 0)),
        ["predownload_config"] = Predownload(),
        ["first_extract"] = FirstExtract(),
        ["filelist_check"] = FileCheck(null, 1,
            new("porpex_imp_type", (int)info.porpexType), new("func_dic", Functions()), new("m_max_dl_task", info.maxDLTask),
            new("m_max_dl_per_task", info.maxDLPerTask), new("m_min_dl_gap_size", info.minDLGapSize)),
    });

    public string ForFullCheck() => Write(19, new()
    {
        ["basic_version"] = Version(true),
        ["predownload_config"] = Predownload(),
        ["filelist_check"] = FileCheck(Archive, info.updateInitType == UpdateInitType.UpdateInitType_SourceCheckAndSync_Optimize_Full_Scatter ? 4 : 3),
    });

    public string ForPartCheck() => Write(19, new()
    {
        ["basic_version"] = Version(true),
        ["predownload_config"] = Predownload(),
        ["filelist_check"] = FileCheck(Archive, 2),
    });

    /// <param name="kind">1 for everything, 2 for some folders, 3 to repair.</param>
    public string ForFirstExtract(int kind) => Write(21, new()
    {
        ["basic_version"] = Version(true, new KeyValuePair<string, JsonNode?>("m_version_url_list", new JsonArray(info.versionUrl))),
        ["predownload_config"] = Predownload(),
        ["first_extract"] = FirstExtract(kind),
        ["full_diff"] = new JsonObject { ["m_ifs_save_path"] = folder, ["m_file_extract_path"] = folder, ["notice_extract"] = info.bNoticeExtract },
    });

    public string ForFastSource(PorpexFastDateInterface fast)
    {
        var mode = info.fastSourceUpdateInfo.fastUpdateMode;
        var kind = mode switch { 1 => info.grayUpdate ? 23 : 21, 2 => 24, 3 => 25, 4 or 5 => 26, _ => 21 };
        return Write(kind, new()
        {
            ["basic_version"] = Version(true,
                new("m_version_url_list", new JsonArray(info.versionUrl)), new("m_u32GetChannelConfig", info.getChannelConfig ? 1 : 0),
                new("m_u32GetRegionid", info.getRegionid ? 1 : 0), new(FastPath, true), new("fix_file_info_list_path", fast.GetFastFixSourceFileJsonPath()),
                new("m_skip_version_srv", mode switch { 4 => false, 5 => true, _ => info.isSkipVersionServer })),
            ["full_diff"] = new JsonObject
            {
                ["m_ifs_save_path"] = folder,
                ["m_file_extract_path"] = fast.GetFastUpdateSourcePatchExtractPath(),
                ["m_ifs_diff_extract_path"] = fast.GetFastUpdateSourceDiffExtractPath(),
                ["UseDiffFlist"] = info.mCreateDiffFilelist,
                ["m_cur_src_version_str"] = source,
                ["update_mode"] = mode,
                ["use_patch_diff"] = mode != 3,
                ["fix_file_info_list_path"] = fast.GetFastFixSourceFileJsonPath(),
                ["notice_extract"] = info.bNoticeExtract,
                ["m_pre_download_path"] = fast.GetFastPreDownloadPath(),
                ["m_skip_version_srv"] = info.isSkipVersionServer,
            },
            ["subpatch_info_list"] = info.fastSourceUpdateInfo.subpatchInfo is { Count: > 0 } patches
                ? new JsonArray([.. patches.Select(patch => new JsonObject { ["id"] = patch.Key, ["version"] = patch.Value })]) : null,
        }, isFast: true);
    }

    /// <param name="useFastEngine">Null where nothing is said of it.</param>
    string Write(int kind, JsonObject sections, bool? useFastEngine = null, bool isFast = false)
    {
        var document = new JsonObject
        {
            ["m_update_type"] = kind,
            ["log_debug"] = ADebug.Level == ADebug.LogPriority.Info,
            ["log_error"] = ADebug.Level is ADebug.LogPriority.Info or ADebug.LogPriority.Error,
            ["log_save_path"] = paths.GetUpdateTempPath(),
            ["need_down_size"] = true,
            ["ludrin_path"] = paths.GetUpdateLudrinPath(),
            ["enable_sni"] = info.enableSNI,
            ["connector_type"] = info.connectorType,
            ["dns_mode_type"] = info.dnsModeType,
            ["download_config_dic"] = info.downloadConfigDic.Count > 0 ? Write(info.downloadConfigDic.Select(value => KeyValuePair.Create(value.Key, (long)value.Value))) : "",
        };
        if (useFastEngine is { } use)
            document[FastEngine] = use;
        document["porpex_engine_type"] = (int)info.porpexDownloadEngineType;
        document["max_concurrent_streams"] = info.maxConcurrentStreams;
        if (isFast)
            document[FastEngine] = true;
        foreach (var (name, section) in sections.ToArray())
        {
            sections.Remove(name);
            if (section != null || name != "first_extract")
                document[name] = section;
        }
        return document.ToJsonString();
    }

    JsonObject Version(bool hasSource, params KeyValuePair<string, JsonNode?>[] between)
    {
        var version = new JsonObject
        {
            ["m_server_url_list"] = new JsonArray(info.gameUpdateUrl),
            ["nimbra_service_id"] = info.updateChannelId,
            ["m_cur_app_version_str"] = paths.GetCurrentProgramVersion(),
        };
        if (hasSource)
            version["m_cur_src_version_str"] = source;
        version["nimbra_user_id"] = info.userId;
        version["nimbra_world_id"] = info.worldId;
        foreach (var (name, value) in between)
            version[name] = value;
        version["vondel_token"] = info.clientAuthInfo.vondelToken;
        version["korsdk_channel_id"] = info.clientAuthInfo.korsdkChannelId;
        version["korsdk_auth_token"] = info.clientAuthInfo.korsdkToken;
        version["app_identity_key"] = info.clientAuthInfo.appIdentityKey;
        version["auth_user_id"] = info.clientAuthInfo.authUserId;
        return version;
    }

    KeyValuePair<string, JsonNode?>[] VersionServer() =>
    [
        new("m_version_url_list", new JsonArray(info.versionUrl)),
        new("m_u32GetChannelConfig", info.getChannelConfig ? 1 : 0),
        new("m_u32GetRegionid", info.getRegionid ? 1 : 0),
        new("cdn_version_url", List(info.cdnVersionUrl)),
        new("m_version_json_save_path", folder),
        new("mVersionGetMode", (int)info.versionGetMode),
        new("m_enable_cdn_getversion", info.enableCDNGetVersion),
    ];

    JsonObject Predownload() => new()
    {
        ["m_cur_sdcard_path"] = info.sdCardPath,
        ["m_cur_app_version_str"] = paths.GetCurrentProgramVersion(),
        ["m_cur_src_version_str"] = source,
    };

    JsonObject? FirstExtract(int? kind = null)
    {
        if (!needFirstExtract)
            return null;
        var extract = new JsonObject { ["m_ifs_extract_path"] = folder, ["m_ifs_res_save_path"] = folder };
        if (kind != null)
        {
            extract["m_append_source_action"] = false;
            extract["m_extract_type"] = kind;
        }
        if (kind == 2)
            extract["m_need_extract_dir_list"] = List(info.mNeedExtractList);
        extract["filelist"] = new JsonArray(new JsonObject { ["filepath"] = Archive, ["filename"] = "first_source.ifs" });
        return extract;
    }

    JsonObject FileCheck(string? archive, int kind, params KeyValuePair<string, JsonNode?>[] further)
    {
        var check = new JsonObject { ["m_ifs_save_path"] = folder, ["m_file_extract_path"] = folder };
        if (kind != 1)
            check["m_app_ifs_path"] = archive;
        check["m_filelist_check_type"] = kind;
        if (kind == 2)
            check["m_need_extract_dir_list"] = List(info.mNeedExtractList);
        check["enable_ios_bgdownload"] = info.mEnableIOSBgDownload;
        foreach (var (name, value) in further)
            check[name] = value;
        check["notice_extract"] = info.bNoticeExtract;
        check["porpex_split_update_mode"] = (int)info.porpexSplitUpdateMode;
        check["m_check_file_md5"] = info.isCheckFileMd5;
        return check;
    }

    string Functions() => info.porpexType == PorpexImpType.CustomizePorpexFileSystem ? Write(info.funDic.Select(value => KeyValuePair.Create(value.Key, (long)value.Value))) : "{}";
}
