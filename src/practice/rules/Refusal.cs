namespace Practice.Rules;

/// <summary>An answer that says no. The app looks at the status first: it decides whether the call is repeated.</summary>
public sealed class Refusal(int code, string message, object? details = null, int status = StatusCodes.Status422UnprocessableEntity)
    : Exception(message)
{
    public int Code => code;
    public int Status => status;
    public object Details => details ?? new { };

    public static Refusal SignInNeeded() => new(401, "Sign in first", status: StatusCodes.Status401Unauthorized);
    public static Refusal BadInput(string message = "That could not be read. Please try again.") => new(400, message);
}
