create table if not exists device (
  id text primary key,
  user_id text,
  previous_user_id text,
  install_id text not null,
  push_token text
);
