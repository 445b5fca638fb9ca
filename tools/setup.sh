# Sourced by play and check: installs the packages of packages.txt that are missing.

cd "$(dirname "${BASH_SOURCE[0]}")/.." || exit 1
PATH=/usr/bin:$PATH # tools from elsewhere don't find what Debian's packages bring

install_packages() {
    local wanted missing
    command -v apt-get >/dev/null || { echo "This wants a Debian 12 or 13: there is no apt-get here." >&2; exit 1; }
    wanted=$(sed 's/#.*//' packages.txt)
    missing=$(comm -23 <(printf '%s\n' $wanted | sort) <(dpkg-query -W -f='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p' | sort))
    [ -n "$missing" ] || return 0
    # A source that is gone mustn't stop the others, and after its start a computer may update itself for minutes.
    # What apt asks gets no answer, or it would wait for the DVD that Debian came from.
    local install="apt-get install -y -o DPkg::Lock::Timeout=600 --no-install-recommends"
    if [ "$(id -u)" != 0 ]; then
        local as_root="su -c"
        command -v sudo >/dev/null && as_root="sudo sh -c"
        echo "Some packages are missing. Run this line, then try again:" >&2
        echo "  $as_root 'apt-get update; $install" $missing "</dev/null'" >&2
        [ "$as_root" = "su -c" ] || echo "If you may not use sudo, write su -c instead of sudo sh -c: that asks for root's password." >&2
        exit 1
    fi
    echo "Installing" $missing
    { apt-get update -q; DEBIAN_FRONTEND=noninteractive $install -q $missing </dev/null; } >build-packages.log 2>&1 || {
        { grep -m 3 '^[EW]:' build-packages.log; tail -n 20 build-packages.log; } >&2
        echo "The packages can't be installed." >&2
        exit 1
    }
    rm build-packages.log
}

# What CMake found out in an earlier attempt, before all packages were there, may be in its way. (build/assets gets over that itself.)
configure() {
    cmake --preset "$1" || cmake --fresh --preset "$1"
}

# build PRESET [TARGET...]: quietly, unless it fails.
build() {
    local preset=$1 log=build/$1.log
    shift
    mkdir -p build && [ -w build ] || { echo "Nothing can be built here: $PWD can't be written." >&2; exit 1; }
    # Whoever starts it twice at once waits for the first.
    { flock 1; : >"$log"; configure "$preset" && cmake --build --preset "$preset" ${1:+--target "$@"}; } >>"$log" 2>&1 || {
        grep -E -A 8 'error|Error|FAILED' "$log" | head -60 >&2
        echo "The build failed; all of it stands in $log" >&2
        echo "If you changed nothing, delete the folder build and try again." >&2
        exit 1
    }
}

install_packages
