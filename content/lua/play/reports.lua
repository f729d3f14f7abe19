-- Tells the makers of a fault, with a picture and what the game knows about itself.
local Class = Orvex.BugReport.BugReportManager
local Reports = {}

-- From now on errors are kept for whoever reports one.
function Reports.Init() Reports.Manager = Class.Instance end

-- The settings close first: they would lie over what is reported.
function Reports.Begin()
    Z.UIMgr:Close("settings")
    StartCoroutine(function()
        WaitForSeconds(0.3)
        -- Testers have a form of their own.
        Reports.Manager:CaptureScreenAndShowUI(not Class.Inner and function(picture) Z.UIMgr:Open("report", picture) end or nil)
    end)
end

-- Calls done(what went wrong), or done() when the report is there.
function Reports.Send(theme, content, picture, done)
    local form = Reports.Manager:GetDefaultForm()
    form.screenShot, form.pipelineType, form.description = picture, theme, theme .. "\n\n" .. content
    Reports.Manager:Submit(form, done)
end

return Reports
