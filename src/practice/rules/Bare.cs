namespace Practice.Rules;

/// <summary>An answer without the envelope, with a tag like any other.</summary>
public sealed class Bare(byte[] body, string type) : IResult
{
    public Task ExecuteAsync(HttpContext context) => Answer.WriteAsync(context, body, type);
}
