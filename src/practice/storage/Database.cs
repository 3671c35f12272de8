using Dapper;
using Microsoft.Data.Sqlite;

namespace Practice.Storage;

/// <summary>The one file of everything that must last. A change is on the disk before its call returns.</summary>
public sealed class Database : IDisposable
{
    readonly SqliteConnection _connection;
    readonly Lock _lock = new();
    SqliteTransaction? _transaction;

    public Database(string file)
    {
        _connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        _connection.Open();
        _connection.Execute("pragma journal_mode = wal; pragma synchronous = full; pragma foreign_keys = on;");
        _connection.Execute(File.ReadAllText(Json.DataPath("schema.sql")));
    }

    public int Execute(string sql, object? values = null)
    {
        lock (_lock)
        {
            return _connection.Execute(sql, values);
        }
    }

    public List<T> Query<T>(string sql, object? values = null)
    {
        lock (_lock)
        {
            return _connection.Query<T>(sql, values).AsList();
        }
    }

    public T? First<T>(string sql, object? values = null)
    {
        lock (_lock)
        {
            return _connection.QueryFirstOrDefault<T>(sql, values);
        }
    }

    /// <summary>All of it or nothing. One inside another belongs to the outer one.</summary>
    public T Transaction<T>(Func<T> changes)
    {
        lock (_lock)
        {
            if (_transaction != null)
            {
                return changes();
            }

            using (_transaction = _connection.BeginTransaction())
            {
                try
                {
                    var result = changes();
                    _transaction.Commit();
                    return result;
                }
                finally
                {
                    _transaction = null;
                }
            }
        }
    }

    public void Transaction(Action changes) => Transaction(() =>
    {
        changes();
        return true;
    });

    public void Dispose() => _connection.Dispose();
}
