return {
    title = "SettingsReport",
    isShown = function() return Z.UIMgr:IsInWorld() end,
    rows = { { name = "SettingsReportFault", button = function() return require("utility.text")("SettingsReportWrite") end, click = function() require("play.reports").Begin() end } },
}
