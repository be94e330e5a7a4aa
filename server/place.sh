# Where the server listens and what it keeps, for the scripts beside this one.
[ "$(id -u)" = 0 ] && usual=/var/lib || usual=${XDG_DATA_HOME:-$HOME/.local/share}
export ARENA_DATA=${ARENA_DATA:-$usual/arena-show-server} ARENA_HOST=${ARENA_HOST:-127.0.0.1} ARENA_PORT=${ARENA_PORT:-1337}
