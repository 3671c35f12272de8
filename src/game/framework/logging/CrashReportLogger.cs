namespace FenloLib.CustomLogger;

/// <summary>Gives every line to the crash reports, and reports exceptions.</summary>
public sealed class CrashReportLogger(ICustomLogger inner) : CustomLogger(inner)
{
    public override void Log(LogLevel level, string message, object? context = null)
    {
        if (Enabled)
            HostedCrashReports.Instance.AddLine(message);
        Inner.Log(level, message, context);
    }

    public override void Exception(Exception exception, object? context = null)
    {
        if (Enabled)
            Report(exception);
        Inner.Exception(exception, context);
    }

    void Report(Exception exception)
    {
        try
        {
            HostedCrashReports.Instance.AddLine(exception.Message);
            HostedCrashReports.Instance.LogException(exception);
        }
        catch (Exception failure)
        {
            // Whoever logs must not fail because the report does.
            Inner.Warning($"An exception could not be reported: {failure.Message}");
        }
    }
}
